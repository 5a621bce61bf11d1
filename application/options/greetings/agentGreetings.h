// The greetings of the call-centre agent who is logged in. A greeting is a recording of the agent's voice that the
// phone plays to callers. An agent can have six.
//
// Thread-safe, but do not call under the display lock.
#pragma once

#include <array>
#include <optional>
#include <string>

#include "platform/delegates/delegate.h"

struct AgentGreeting {
    // When the phone plays the greeting automatically. A soft key repeats it or, if none matches the call, offers all
    // of them.
    enum class Type {
        manual,          // never
        promptedDigits,  // if the digits that the caller has entered match
        ani,             // if the caller's number or name matches, as displayed
        vdn,             // if the called party's number or name matches, as displayed
        autoAnswer,      // if no other greeting matches the call
    };
    // Where `matchString` must be in the digits, the number or the name.
    enum Criterion {
        NONE,  // for the type manual
        ANYWHERE,
        ON_LEFT,
        ON_RIGHT,
        EXACT,  // at the start, followed by a space or nothing
        // For the type autoAnswer, which has no `matchString`:
        ALL_CALLS = ANYWHERE,     // no further condition
        IN_READY_MODE = ON_LEFT,  // only if the phone has a button that makes the agent available
    };

    std::u16string label;  // empty if there is no greeting in this slot
    std::string fileName;  // the path of the recording on the phone; empty if nothing has been recorded yet
    Type type = Type::manual;
    Criterion criterion = NONE;
    std::u16string matchString;
    std::string checksum;     // of the recording, from Greeting_Checksum(); empty if unknown
    std::u16string duration;  // such as "0:07"

    bool operator==(const AgentGreeting&) const = default;
};
using AgentGreetings = std::array<AgentGreeting, 6>;

AgentGreetings agentGreetings();  // returns only empty slots if the greetings are not the current agent's
// Replaces the greetings of the current agent, starting with the next call. Send BACK_UP_GREETINGS to store them.
void setAgentGreetings(const AgentGreetings& greetings);

// Called by the options when an agent has logged in, and implemented by the backup. Returns the greetings that are
// stored on the phone for this agent, and deletes those that are no longer needed.
inline Delegate<AgentGreetings()> greetingsOfNewAgent{"greetingsOfNewAgent"};

inline constexpr char GREETING_FOLDER[] = "/VelorDir/customerdata/CCwave/";
// Returns the agent's id, which is part of the file names, or std::nullopt if no agent is logged in, the id is unknown,
// or it is not valid in a file name.
std::optional<std::string> agentIdForFiles();
std::string greetingWaveName(const std::string& agent, int index);  // returns "5001_1.wav" for index 0
