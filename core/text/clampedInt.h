// Converts a long to an int.
#pragma once

#include <algorithm>
#include <climits>

// Returns the nearest int for a number that is out of range. A cast would turn 4294967297 into 1.
constexpr int clampedInt(long number) {
    return static_cast<int>(std::clamp<long>(number, INT_MIN, INT_MAX));
}
