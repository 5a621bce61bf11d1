// Converts between text and the content of files in UTF-16LE. A byte order mark is treated as text.
#pragma once

#include <string>
#include <string_view>

inline std::u16string unitsOf(std::string_view bytes) {  // ignores the last byte if their number is odd
    std::u16string units;
    for (; bytes.size() >= 2; bytes.remove_prefix(2))
        units +=
            static_cast<char16_t>(static_cast<unsigned char>(bytes[0]) | static_cast<unsigned char>(bytes[1]) << 8);
    return units;
}

inline std::string bytesOf(std::u16string_view units) {
    std::string bytes;
    for (const char16_t unit : units)
        bytes += {static_cast<char>(unit), static_cast<char>(unit >> 8)};
    return bytes;
}
