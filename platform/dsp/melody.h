// A melody: the notes that a tone generator of the DSP plays one after the other.
#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

struct Note {
    // Two values of frequencyCode that are no frequencies.
    static constexpr uint16_t END = 0;     // the melody ends here
    static constexpr uint16_t REPEAT = 1;  // the melody begins again here

    // A level is the peak of the sine wave. Only SILENT and STANDARD mean something else. The two marks may be added to
    // any level.
    static constexpr uint16_t SILENT = 0;
    static constexpr uint16_t STANDARD = 0x4000;   // the DSP's usual loudness
    static constexpr uint16_t LAST_OF_BURST = 1;   // mark: silence follows
    static constexpr uint16_t FIRST_OF_BURST = 2;  // mark: silence was before

    static constexpr int CODES_PER_KILOHERTZ = 16384;
    static constexpr int MILLISECONDS_PER_UNIT = 2;

    uint16_t frequencyCode = END;
    uint16_t level = SILENT;
    uint16_t duration = 0;  // in units of MILLISECONDS_PER_UNIT

    static constexpr Note of(int hertz, uint16_t level, int milliseconds) {
        return {static_cast<uint16_t>(hertz * CODES_PER_KILOHERTZ / 1000), level,
                static_cast<uint16_t>(milliseconds / MILLISECONDS_PER_UNIT)};
    }
    bool operator==(const Note&) const = default;
};

// It ends with its last note, or with the first note that is END or REPEAT.
using Melody = std::vector<Note>;
inline constexpr size_t MOST_NOTES = 200;
