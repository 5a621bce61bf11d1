// The greetings of the call-centre agent who is logged in. A greeting is a recording of the agent's voice that the
// phone plays to a caller. An agent can have six.
//
// Any task may call, but not under the display lock.
#pragma once

#include <array>
#include <optional>
#include <string>

#include "platform/questions/question.h"

struct AgentGreeting {
    // When the greeting is played.
    enum class Type {
        manual,          // when the agent chooses it by the soft key for greetings
        promptedDigits,  // if the digits that the caller has entered match
        ani,             // if the caller's number matches
        vdn,             // if the number that was called matches
        autoAnswer,      // for every call
    };
    // How the digits of a call must match `matchString`. The last two names are for the type autoAnswer: all calls, or
    // only if the phone has a button by which the agent becomes available.
    enum Criterion { NONE, ANYWHERE, ON_LEFT, ON_RIGHT, EXACT, ALL_CALLS = ANYWHERE, IN_READY_MODE = ON_LEFT };

    std::u16string label;  // empty: there is no greeting in this place
    std::string fileName;  // the path of the recording on the phone; empty: nothing is recorded yet
    Type type = Type::manual;
    Criterion criterion = NONE;
    std::u16string matchString;
    std::string checksum;     // Greeting_Checksum of the recording; empty: unknown
    std::u16string duration;  // such as "0:07"

    bool operator==(const AgentGreeting&) const = default;
};
using AgentGreetings = std::array<AgentGreeting, 6>;

AgentGreetings agentGreetings();                          // all places are empty until those of this agent are set
void setAgentGreetings(const AgentGreetings& greetings);  // also for the calls that come from now on

// The greetings that the phone has kept for the agent who has just logged in.
inline Question<AgentGreetings()> greetingsOfNewAgent{"greetingsOfNewAgent"};

inline constexpr char GREETING_FOLDER[] = "/VelorDir/customerdata/CCwave/";
// The agent's extension, by which the files are named. None: no agent is logged in, or the extension cannot be part of
// a file name.
std::optional<std::string> agentExtension();
std::string greetingWaveName(const std::string& extension, int index);  // "5001_1.wav" for index 0
