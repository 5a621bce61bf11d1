// Removes the spaces with which the server pads its texts to fixed columns.
#pragma once

#include <string>
#include <string_view>

// Leaves one space between words, and none at either end.
inline std::u16string collapseSpaces(std::u16string_view text) {
    std::u16string result;
    for (const char16_t unit : text)
        if (unit != u' ' || (!result.empty() && result.back() != u' '))
            result += unit;
    if (result.ends_with(u' '))
        result.pop_back();
    return result;
}

inline std::u16string_view withoutTrailingSpaces(std::u16string_view text) {
    return text.substr(0, text.find_last_not_of(u' ') + 1);
}
