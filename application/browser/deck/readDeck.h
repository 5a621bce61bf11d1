// Parses pages, which are written in WML, an XML language.
//
// The encoding is UTF-8, UTF-16 or the one that the XML declaration names. If the page cannot be parsed in that
// encoding, the charset from the server is tried.
#pragma once

#include "application/browser/deck/wml.h"

enum class WmlFault {
    none,
    notWml,  // not a single tag could be parsed
    syntax,  // invalid XML or WML, such as <html>, or too large a page
    noCard,  // the page has no cards, so there is nothing to show
};

struct DeckReading {
    std::shared_ptr<const Wml> deck;  // nullptr if the page cannot be shown, for the reason in `fault`
    WmlFault fault = WmlFault::none;
    // Set if the page requests the snake game. The browser starts the game as soon as a page cannot be parsed, which
    // may be this page.
    std::optional<SnakeSettings> game = {};
};
DeckReading readDeck(std::string_view octets, const std::string& charsetOfServer = {});
