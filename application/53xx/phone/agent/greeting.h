// The recorded greetings of an agent, and which of them suits a call.
#pragma once

#include <string>
#include <string_view>
#include <vector>

struct Greeting {
    enum class Trigger { byHand, callerInfo, caller, calledNumber, anyCall };
    enum class Match { anywhere, atStart, atEnd, wholeWords };

    std::u16string name;
    std::string file;
    Trigger trigger = Trigger::anyCall;
    Match match = Match::anywhere;
    std::u16string matchText;
    bool onlyWhenAvailable = false;  // of anyCall: the agent must have a button that makes him available
};

struct GreetedCall {
    std::u16string display;     // "caller to called number"
    std::u16string separator;   // the "to" of the server's language
    std::u16string callerInfo;  // the digits that the caller has entered on the way
    bool agentCanBeAvailable = false;
};

// Null when none does.
const Greeting* greetingFor(const GreetedCall& call, const std::vector<Greeting>& greetings);
