// The characters of the call server's terminals, of eight bits each. Newer servers write UTF-8 instead.
#pragma once

#include <string>

#include "platform/octets/octetReader.h"

// A variant of the set. The server chooses it.
struct DcpCharacterSet {
    bool pound = false;     // "£" and "¯" take the places of "#" and "~"
    bool katakana = false;  // Japanese syllables take the places of the accented letters

    static DcpCharacterSet programmed();  // the server's choice, from the setting PROGRAMFLAGS
};

inline constexpr char16_t NO_CHARACTER = 0xFFFF;  // for a code without a meaning. Control codes become blanks

// Some letters have one code for both cases: `startsWord` makes them capitals.
char16_t dcpCharToUnicode(uint8_t code, bool startsWord, DcpCharacterSet set);

// A text of the server, up to the first zero octet. With `utf8` it also ends before the first octet that is no UTF-8.
// Without `utf8`, a code that has no meaning becomes NO_CHARACTER. Callers need not remove it.
std::u16string serverText(OctetView octets, bool utf8);
