// Splits a text at separators, one part per call.
#pragma once

#include <algorithm>
#include <string_view>

// Returns the text before the next separator, or all of it if there is none. Removes that part and the separator from
// `text`.
inline std::string_view takeUntil(std::string_view& text, char separator) {
    const std::string_view taken = text.substr(0, text.find(separator));
    text.remove_prefix(std::min(taken.size() + 1, text.size()));
    return taken;
}
