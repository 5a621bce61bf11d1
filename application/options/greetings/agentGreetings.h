// The six greetings of the agent who is logged in, as the screens edit them and the backup server keeps them.
//
// Any task may call, but not under the display lock.
#pragma once

#include <array>
#include <optional>
#include <string>

#include "platform/questions/question.h"

struct AgentGreeting {
    enum class Type { manual, promptedDigits, ani, vdn, autoAnswer };
    // For the digits of a call; of autoAnswer only the first two.
    enum Criterion { NONE, ANYWHERE, ON_LEFT, ON_RIGHT, EXACT, ALL_CALLS = ANYWHERE, IN_READY_MODE = ON_LEFT };

    std::u16string label;  // empty: the slot is free
    std::string fileName;  // the phone's path of the recording; empty: there is none yet
    Type type = Type::manual;
    Criterion criterion = NONE;
    std::u16string matchString;
    std::string checksum;     // Greeting_Checksum of the recording; empty: not known
    std::u16string duration;  // "0:07"

    bool operator==(const AgentGreeting&) const = default;
};
using AgentGreetings = std::array<AgentGreeting, 6>;

AgentGreetings agentGreetings();                          // another agent's are not answered
void setAgentGreetings(const AgentGreetings& greetings);  // the calls are greeted accordingly from now on

// Those that the phone has kept for the agent who has logged in.
inline Question<AgentGreetings()> greetingsOfNewAgent{"greetingsOfNewAgent"};

inline constexpr char GREETING_FOLDER[] = "/VelorDir/customerdata/CCwave/";
std::optional<std::string> agentExtension();  // none without an agent, or if it could not be part of a file's name
std::string greetingWaveName(const std::string& extension, int index);  // "5001_1.wav" for index 0
