// A number that was read from a text, as an int.
#pragma once

#include <algorithm>
#include <climits>

// One that is too large stays large: cut to 32 bits, 4294967297 would pass for 1.
constexpr int clampedInt(long number) {
    return static_cast<int>(std::clamp<long>(number, INT_MIN, INT_MAX));
}
