// Whether an 8-bit text says nothing.
#pragma once

#include <cstring>

inline bool isBlankText(const char* text) {
    return !text || text[std::strspn(text, " ")] == 0;
}
