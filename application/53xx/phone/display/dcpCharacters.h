// The characters of the call server's terminals, of eight bits each. Newer servers write UTF-8 instead.
#pragma once

#include <string>

#include "platform/octets/octetReader.h"

// The variant that the server has chosen.
struct DcpCharacterSet {
    bool pound = false;     // "£" and "¯" take the places of "#" and "~"
    bool katakana = false;  // Japanese syllables take the places of the accented letters

    static DcpCharacterSet programmed();  // from the setting PROGRAMFLAGS
};

inline constexpr char16_t NO_CHARACTER = 0xFFFF;

// Some letters have one code for both cases: `startsWord` makes them capitals. NO_CHARACTER: the code has no meaning.
char16_t dcpCharToUnicode(uint8_t code, bool startsWord, DcpCharacterSet set);

// A text of the server in either coding. It ends before the first zero octet, or before an octet that is no UTF-8.
std::u16string serverText(OctetView octets, bool utf8);
