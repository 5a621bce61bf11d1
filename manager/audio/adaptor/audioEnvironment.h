// Decodes the setting AUDIOENV: one number for the microphone gain and the range of the automatic gain control (AGC).
#pragma once

#include <cstddef>
#include <optional>

struct AudioEnvironment {
    size_t agcDynamicRange = 0;    // 0 to 3
    size_t transmitGainIndex = 0;  // 0: normal microphone gain; 1: double; 2: half

    // Decodes a value of the setting. Returns std::nullopt if it is not from 0 to 299.
    static constexpr std::optional<AudioEnvironment> fromSetting(int number) {
        constexpr size_t GAINS = 3, RANGES = 4, FIRST_PAIRS = 9, ALL_PAIRS = 25;
        const auto row = static_cast<size_t>(number);
        if (row >= GAINS * RANGES * ALL_PAIRS)
            return std::nullopt;
        // A number combines a gain, a range and a pair of thresholds, which this DSP does not use:
        // below 108, it is (range * 9 + pair) * 3 + gain, and from 108 on (pair * 4 + range) * 3 + gain.
        const bool isBelow108 = row < GAINS * RANGES * FIRST_PAIRS;
        return AudioEnvironment{isBelow108 ? row / (GAINS * FIRST_PAIRS) : row / GAINS % RANGES, row % GAINS};
    }
};
