// Reads a text piece by piece.
#pragma once

#include <algorithm>
#include <string_view>

// Returns the part of the text before the separator, or the whole text if it has none. That part and the separator are
// removed from `text`.
inline std::string_view takeUntil(std::string_view& text, char separator) {
    const std::string_view taken = text.substr(0, text.find(separator));
    text.remove_prefix(std::min(taken.size() + 1, text.size()));
    return taken;
}
