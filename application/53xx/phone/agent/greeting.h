// The recorded greetings of an agent, and which of them suits a call.
#pragma once

#include <string>
#include <string_view>
#include <vector>

struct Greeting {
    // When the phone plays this greeting by itself.
    enum class Trigger {
        byHand,        // never: only the agent starts it
        callerInfo,    // `matchText` is in the digits that the caller has entered on the way
        caller,        // `matchText` is in the display's text about the caller
        calledNumber,  // `matchText` is in the display's text about the number that was called
        anyCall,
    };
    // Where `matchText` must stand. wholeWords: at the start, with a blank or nothing behind it.
    enum class Match { anywhere, atStart, atEnd, wholeWords };

    std::u16string name;
    std::string file;  // the path of the recording
    Trigger trigger = Trigger::anyCall;
    Match match = Match::anywhere;
    // What callerInfo, caller and calledNumber look for. An empty text would suit nearly every call.
    std::u16string matchText;
    // Counts with anyCall alone: the greeting suits only if GreetedCall::hasAvailabilityButton is true.
    bool needsAvailabilityButton = false;
};

struct GreetedCall {
    std::u16string display;              // the caller and the called number, such as "Smith to 4711"
    std::u16string separator;            // the "to" in the server's language
    std::u16string callerInfo;           // the server's text with the digits that the caller has entered: "Info: 4711"
    bool hasAvailabilityButton = false;  // the phone has a button that makes the agent available
};

// The greeting that the phone plays by itself: the first one with Trigger::caller or calledNumber that suits the call,
// else the first with callerInfo, else the first with anyCall. Null: none suits the call.
const Greeting* greetingFor(const GreetedCall& call, const std::vector<Greeting>& greetings);
