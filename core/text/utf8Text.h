// Converts between UTF-16, which the display uses, and UTF-8. The result ends before the first invalid character.
#pragma once

#include <string>
#include <string_view>

#include "core/text/convertUtf.h"

inline std::u16string fromUtf8(std::string_view text) {
    std::u16string units(text.size(), u'\0');
    const char* source = text.data();
    UNICODE_CHAR* target = units.data();
    ConvertUTF8toUTF16(source, source + text.size(), target, target + units.size(), strictConversion);
    return units.substr(0, target - units.data());
}

inline std::string toUtf8(std::u16string_view units) {
    constexpr size_t MAX_BYTES_PER_UNIT = 3;
    std::string text(MAX_BYTES_PER_UNIT * units.size(), '\0');
    const UNICODE_CHAR* source = units.data();
    char* target = text.data();
    ConvertUTF16toUTF8(source, source + units.size(), target, target + text.size(), strictConversion);
    return text.substr(0, target - text.data());
}
