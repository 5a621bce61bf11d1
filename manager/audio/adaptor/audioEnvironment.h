// What the number AUDIOENV says about the room in which the phone stands.
#pragma once

#include <cstddef>
#include <optional>

struct AudioEnvironment {
    size_t agcDynamicRange = 0;  // 0 to 3
    size_t transmitGain = 0;     // 0 to 2

    // The numbers also count through the thresholds of an expander, which this DSP lacks: the first 108 through nine
    // pairs of them for each range, the later ones through all ranges for each further pair.
    static constexpr std::optional<AudioEnvironment> numbered(int number) {
        constexpr size_t GAINS = 3, RANGES = 4, FIRST_PAIRS = 9, ALL_PAIRS = 25;
        const auto row = static_cast<size_t>(number);
        if (row >= GAINS * RANGES * ALL_PAIRS)
            return std::nullopt;
        const bool isEarly = row < GAINS * RANGES * FIRST_PAIRS;
        return AudioEnvironment{isEarly ? row / (GAINS * FIRST_PAIRS) : row / GAINS % RANGES, row % GAINS};
    }
};
