// Returns whether an 8-bit text is nullptr, is empty, or has only spaces.
#pragma once

#include <cstring>

inline bool isBlankText(const char* text) {
    return !text || text[std::strspn(text, " ")] == 0;
}
