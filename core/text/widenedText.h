// Converts between bytes and 16-bit units, one to one. For UTF-8, use utf8Text.h.
#pragma once

#include <string>
#include <string_view>

// Each byte keeps its value, as in Latin-1.
inline std::u16string widened(std::string_view text) {
    std::u16string wide;
    for (char character : text)
        wide += static_cast<unsigned char>(character);
    return wide;
}

// Keeps the low byte of each unit.
inline std::string narrowed(std::u16string_view text) {
    std::string narrow;
    for (char16_t unit : text)
        narrow += static_cast<char>(unit);
    return narrow;
}
