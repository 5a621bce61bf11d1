// Reads a page as it has come from the server. Pages are written in WML, a kind of XML.
//
// The encoding is UTF-8, UTF-16 or what the first line of the page names. If the page cannot be read in that encoding,
// the one that the server names is tried.
#pragma once

#include "application/browser/deck/wml.h"

enum class WmlFault {
    none,
    notWml,  // not even one tag could be read
    syntax,  // wrong XML or WML, such as <html>, or too large a page
    noCard,  // the page has no card, so there is nothing to show
};

struct DeckReading {
    std::shared_ptr<const Wml> deck;  // null: the page cannot be shown, because of `fault`
    WmlFault fault = WmlFault::none;
    // The page asks for the game. The browser may start it in place of a page that cannot be shown, even this one.
    std::optional<SnakeSettings> game = {};
};
DeckReading readDeck(std::string_view octets, const std::string& charsetOfServer = {});
