// The greetings of the call-centre agent who is logged in. A greeting is a recording of the agent's voice that the
// phone plays to a caller. An agent can have six.
//
// Any task may call, but not under the display lock.
#pragma once

#include <array>
#include <optional>
#include <string>

#include "platform/delegates/delegate.h"

struct AgentGreeting {
    // When the phone plays the greeting by itself. A soft key repeats it or, if none suits the call, offers them all.
    enum class Type {
        manual,          // never
        promptedDigits,  // if the digits that the caller has entered match
        ani,             // if the caller matches, as the display shows them: by number or by name
        vdn,             // if the called party matches, as the display shows it: by number or by name
        autoAnswer,      // for every call that no other greeting suits
    };
    // Where `matchString` must stand in the digits, the number or the name.
    enum Criterion {
        NONE,  // for the type manual
        ANYWHERE,
        ON_LEFT,
        ON_RIGHT,
        EXACT,  // at the start, with a blank or nothing behind it
        // For the type autoAnswer, which compares nothing:
        ALL_CALLS = ANYWHERE,     // no further condition
        IN_READY_MODE = ON_LEFT,  // only if the phone has a button that makes the agent available
    };

    std::u16string label;  // empty: there is no greeting in this place
    std::string fileName;  // the path of the recording on the phone; empty: nothing is recorded yet
    Type type = Type::manual;
    Criterion criterion = NONE;
    std::u16string matchString;
    std::string checksum;     // of the recording, as Greeting_Checksum() returns it; empty: unknown
    std::u16string duration;  // such as "0:07"

    bool operator==(const AgentGreeting&) const = default;
};
using AgentGreetings = std::array<AgentGreeting, 6>;

AgentGreetings agentGreetings();  // as last set; only empty places if they are not the present agent's
// Replaces the greetings of the present agent, for calls from now on. Send BACK_UP_GREETINGS to store them.
void setAgentGreetings(const AgentGreetings& greetings);

// The options ask this when an agent has logged in. The backup answers with the greetings that the phone has kept for
// this agent, and deletes those that need not stay any longer.
inline Delegate<AgentGreetings()> greetingsOfNewAgent{"greetingsOfNewAgent"};

inline constexpr char GREETING_FOLDER[] = "/VelorDir/customerdata/CCwave/";
// The agent's id, by which the files are named. None: no agent is logged in, the phone does not know the id, or the id
// cannot be part of a file name.
std::optional<std::string> agentIdForFiles();
std::string greetingWaveName(const std::string& agent, int index);  // "5001_1.wav" for index 0
