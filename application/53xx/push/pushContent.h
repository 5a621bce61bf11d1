// Parses the "Response" document of a push, which says what to show, to play or to do. Pushed pages have none.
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
    // Stops the audio of an earlier push. All other fields except `transmits` are then ignored.
    bool stops = false;
    bool transmits = false;                 // from the user to the server, otherwise from the server to the user
    std::string remoteAddress, remotePort;  // the destination if `transmits`
    std::string codec = "PCMU";
    std::string packetSize = "40";  // milliseconds
    // The audio stops after this number of seconds without a packet. Values outside 5 to 30 are treated as 20.
    std::string timer = "20";
    std::u16string prompt;  // shown while the audio is running
};

struct SubscribeContent {
    std::string server;  // the entry of SUBSCRIBELIST to subscribe to again; empty for all entries
};

using PushContent = std::variant<TopLineContent, AudioContent, SubscribeContent>;

// Returns std::nullopt if the document is not valid.
std::optional<PushContent> readPushContent(std::string_view document);
