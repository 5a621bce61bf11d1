// The "Response" document, which a push leads to: what the phone is to show, to play or to do.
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
    bool stops = false;      // a stream that was pushed before
    bool transmits = false;  // the user speaks; else he hears
    std::string remoteAddress, remotePort;
    std::string codec = "PCMU";
    std::string packetSize = "40";  // milliseconds
    std::string timer = "20";       // seconds of silence that end it
    std::u16string prompt;
};

struct SubscribeContent {
    std::string server;  // empty: all of them
};

using PushContent = std::variant<TopLineContent, AudioContent, SubscribeContent>;

std::optional<PushContent> readPushContent(std::string_view document);  // none: it makes no sense
