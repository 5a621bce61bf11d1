// The "Response" document to which a push leads, unless it pushes a page: what the phone is to show, to play or to do.
//
//     <Response><Topline>Fire drill at noon</Topline></Response>
//     <Response><Audio codec="PCMU"><AudioTimer value="30"/><Url href="RTPRx://START"/></Audio></Response>
//     <Response><Subscribe type="all"/></Response>
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <variant>

struct TopLineContent {
    std::u16string text;
};

struct AudioContent {
    // True: only ends the audio of an earlier push. Of the other fields only `transmits` counts then.
    bool stops = false;
    bool transmits = false;                 // true: the server hears the user; false: the user hears the server
    std::string remoteAddress, remotePort;  // where the user's voice goes, if `transmits`
    std::string codec = "PCMU";
    std::string packetSize = "40";  // milliseconds
    // The audio ends after so many seconds without a packet. Any value outside of 5 to 30 counts as 20.
    std::string timer = "20";
    std::u16string prompt;  // shown meanwhile
};

struct SubscribeContent {
    std::string server;  // the entry of SUBSCRIBELIST to be told again where the phone is; empty: all of them
};

using PushContent = std::variant<TopLineContent, AudioContent, SubscribeContent>;

std::optional<PushContent> readPushContent(std::string_view document);  // none: the document is not valid
