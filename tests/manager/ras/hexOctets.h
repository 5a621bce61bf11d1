// Converts octets from and to the format of protocol traces, such as "05 38 00".
#pragma once

#include <cstdint>
#include <cstdio>
#include <span>
#include <sstream>
#include <string>
#include <vector>

// Reads words between white space and stops at the first that is not hexadecimal, dropping the
// rest without an error.
inline std::vector<uint8_t> fromHex(const std::string& text) {
    std::vector<uint8_t> octets;
    std::istringstream words(text);
    for (unsigned octet; words >> std::hex >> octet;)
        octets.push_back(static_cast<uint8_t>(octet));
    return octets;
}

inline std::string toHex(std::span<const uint8_t> octets) {
    std::string text;
    for (const uint8_t octet : octets) {
        char digits[4];
        std::snprintf(digits, sizeof digits, " %02X", octet);
        // Each octet is printed with a space before it; adding 1 to the pointer skips that space
        // for the first, so 5 and 0x38 give "05 38".
        text += digits + text.empty();
    }
    return text;
}
