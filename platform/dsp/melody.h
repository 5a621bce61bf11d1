// A melody: a sequence of notes for a tone generator of the DSP.
#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

struct Note {
    // Special values of frequencyCode.
    static constexpr uint16_t END = 0;     // ends the melody
    static constexpr uint16_t REPEAT = 1;  // repeats the melody from its first note, indefinitely

    // A level is the peak amplitude of the sine wave, as a 16-bit sample. With STANDARD, the DSP chooses the amplitude.
    static constexpr uint16_t SILENT = 0;
    static constexpr uint16_t STANDARD = 0x4000;
    // Flags that may be added to a level. They do not affect the audio.
    static constexpr uint16_t LAST_OF_BURST = 1;   // silence follows this note
    static constexpr uint16_t FIRST_OF_BURST = 2;  // there was silence before this note

    static constexpr int CODES_PER_KILOHERTZ = 16384;
    static constexpr int MILLISECONDS_PER_UNIT = 2;

    uint16_t frequencyCode = END;  // in units of 1 kHz / CODES_PER_KILOHERTZ
    uint16_t level = SILENT;
    uint16_t duration = 0;  // in units of MILLISECONDS_PER_UNIT

    // `hertz` is from 1 to 3999, also for a silent note.
    static constexpr Note of(int hertz, uint16_t level, int milliseconds) {
        return {static_cast<uint16_t>(hertz * CODES_PER_KILOHERTZ / 1000), level,
                static_cast<uint16_t>(milliseconds / MILLISECONDS_PER_UNIT)};
    }
    bool operator==(const Note&) const = default;
};

// A melody needs no END after its last note. Notes after an END or a REPEAT are not played.
using Melody = std::vector<Note>;
inline constexpr size_t MAX_NOTES = 200;  // a tone generator ignores further notes
