// Reads a text piece by piece.
#pragma once

#include <algorithm>
#include <string_view>

// What stands before the separator, or all that is left. Takes it off the text, and the separator too.
inline std::string_view takeUntil(std::string_view& text, char separator) {
    const std::string_view taken = text.substr(0, text.find(separator));
    text.remove_prefix(std::min(taken.size() + 1, text.size()));
    return taken;
}
