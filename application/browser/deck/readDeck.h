// Reads the octets of a page: WML, as XML in UTF-8, UTF-16 or what its first line names. Only one that cannot be read
// so is read as the server says.
#pragma once

#include "application/browser/deck/wml.h"

enum class WmlFault {
    none,
    notWml,  // nothing of it is
    syntax,  // no XML, a tag that the phone does not know, or one in a wrong place
    noCard,
};

struct DeckReading {
    std::shared_ptr<const Wml> deck;  // null: see the fault
    WmlFault fault = WmlFault::none;
    std::optional<SnakeSettings> game = {};  // that it asks for, even if it is no page
};
DeckReading readDeck(std::string_view octets, const std::string& charsetOfServer = {});
