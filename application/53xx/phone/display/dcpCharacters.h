// The terminal's character set of eight bits.
#pragma once

#include <string>

#include "platform/octets/octetReader.h"

// As the server has programmed it (PROGRAMFLAGS).
struct DcpCharacterSet {
    bool pound = false;  // "£" and "¯" for "#" and "~"
    bool katakana = false;

    static DcpCharacterSet programmed();
};

inline constexpr char16_t NO_CHARACTER = 0xFFFF;

// Some letters have one code for both cases: the capital stands at the start of a word.
char16_t dcpCharToUnicode(uint8_t code, bool startsWord, DcpCharacterSet set);

// A text of the server in either coding, up to a zero octet or one that is no UTF-8.
std::u16string serverText(OctetView octets, bool utf8);
