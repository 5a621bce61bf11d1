// The recorded greetings of an agent, and the choice of the one for a call.
#pragma once

#include <string>
#include <string_view>
#include <vector>

struct Greeting {
    // When the phone plays this greeting automatically.
    enum class Trigger {
        byHand,        // never: only the agent can start it
        callerInfo,    // `matchText` is in the digits that the caller has entered
        caller,        // `matchText` is in the displayed name or number of the caller
        calledNumber,  // `matchText` is in the displayed number or name that was called
        anyCall,
    };
    // Where `matchText` must be found. wholeWords: at the start, followed by a space or the end.
    enum class Match { anywhere, atStart, atEnd, wholeWords };

    std::u16string name;
    std::string file;  // the path of the recording
    Trigger trigger = Trigger::anyCall;
    Match match = Match::anywhere;
    // Used by callerInfo, caller and calledNumber. An empty text matches almost any call.
    std::u16string matchText;
    // Used only by anyCall: the greeting matches only if GreetedCall::hasAvailabilityButton is true.
    bool needsAvailabilityButton = false;
};

struct GreetedCall {
    std::u16string display;     // the caller and the called number, such as "Smith to 4711"
    std::u16string separator;   // the "to" in the server's language
    std::u16string callerInfo;  // the server's text with the digits that the caller has entered, such as "Info: 4711"
    bool hasAvailabilityButton = false;  // the phone has a button that makes the agent available
};

// Returns the greeting to play automatically, or nullptr if none matches the call. Matches by Trigger::caller or
// calledNumber take precedence over those by callerInfo, and these over anyCall.
const Greeting* greetingFor(const GreetedCall& call, const std::vector<Greeting>& greetings);
