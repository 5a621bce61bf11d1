// What a tone generator of the DSP plays.
#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

struct Note {
    static constexpr uint16_t END = 0;     // in place of a frequency
    static constexpr uint16_t REPEAT = 1;  // likewise: from the first note again

    // A level is the peak of the sine, but for these two. Either may carry the marks that follow.
    static constexpr uint16_t SILENT = 0;
    static constexpr uint16_t STANDARD = 0x4000;
    static constexpr uint16_t LAST_OF_BURST = 1;
    static constexpr uint16_t FIRST_OF_BURST = 2;

    static constexpr int CODES_PER_KILOHERTZ = 16384;
    static constexpr int MILLISECONDS_PER_UNIT = 2;

    uint16_t frequencyCode = END;
    uint16_t level = SILENT;
    uint16_t duration = 0;

    static constexpr Note of(int hertz, uint16_t level, int milliseconds) {
        return {static_cast<uint16_t>(hertz * CODES_PER_KILOHERTZ / 1000), level,
                static_cast<uint16_t>(milliseconds / MILLISECONDS_PER_UNIT)};
    }
    bool operator==(const Note&) const = default;
};

// Up to its last note, or to the first that ends or repeats it.
using Melody = std::vector<Note>;
inline constexpr size_t MOST_NOTES = 200;
