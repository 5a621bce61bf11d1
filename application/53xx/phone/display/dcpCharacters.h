// The 8-bit character set of the call server's terminals. Newer servers send UTF-8 instead.
#pragma once

#include <string>

#include "platform/octets/octetReader.h"

// A variant of the character set, selected by the server.
struct DcpCharacterSet {
    bool pound = false;     // "£" and "¯" replace "#" and "~"
    bool katakana = false;  // katakana replace the accented letters

    static DcpCharacterSet programmed();  // from the setting PROGRAMFLAGS
};

inline constexpr char16_t NO_CHARACTER = 0xFFFF;  // for undefined codes. Control codes become spaces

// Some letters have a single code for both cases: `startsWord` makes them upper case.
char16_t dcpCharToUnicode(uint8_t code, bool startsWord, DcpCharacterSet set);

// Converts text of the server, up to the first zero octet. With `utf8`, the text also ends at the first invalid octet.
// Without `utf8`, undefined codes become NO_CHARACTER, which callers need not remove.
std::u16string serverText(OctetView octets, bool utf8);
