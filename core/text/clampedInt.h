// Converts a long number to an int.
#pragma once

#include <algorithm>
#include <climits>

// A number that no int can hold becomes the nearest int. An ordinary cast would make 1 of 4294967297.
constexpr int clampedInt(long number) {
    return static_cast<int>(std::clamp<long>(number, INT_MIN, INT_MAX));
}
