// Formats octets as hexadecimal digits: "0A1B".
#pragma once

#include <string>

#include "platform/octets/octetReader.h"

inline std::string hexDigits(OctetView octets) {
    constexpr char DIGITS[] = "0123456789ABCDEF";
    std::string text;
    for (const uint8_t octet : octets)
        text += {DIGITS[octet >> 4], DIGITS[octet & 15]};
    return text;
}

inline std::string percentEscape(uint8_t octet) {  // as in a URL: "%2F"
    return '%' + hexDigits({&octet, 1});
}
