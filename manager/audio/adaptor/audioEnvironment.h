// The setting AUDIOENV describes, by one number, how loud the phone's surroundings are.
#pragma once

#include <cstddef>
#include <optional>

struct AudioEnvironment {
    size_t agcDynamicRange = 0;  // 0 to 3: which range the automatic gain control has
    size_t transmitGain = 0;     // 0 to 2: which gain the microphone has

    // None for a number outside of 0 to 299. The numbers also tell two thresholds of an expander, which this DSP does
    // not have. That explains their order: 0 to 107 go through nine pairs of thresholds for each range; the others go
    // through all ranges for each further pair.
    static constexpr std::optional<AudioEnvironment> numbered(int number) {
        constexpr size_t GAINS = 3, RANGES = 4, FIRST_PAIRS = 9, ALL_PAIRS = 25;
        const auto row = static_cast<size_t>(number);
        if (row >= GAINS * RANGES * ALL_PAIRS)
            return std::nullopt;
        const bool isEarly = row < GAINS * RANGES * FIRST_PAIRS;
        return AudioEnvironment{isEarly ? row / (GAINS * FIRST_PAIRS) : row / GAINS % RANGES, row % GAINS};
    }
};
