// Reads and writes wave files of the phone's file system: one channel with samples of 16 bits. In memory, sound always
// has a rate of 16 kHz; a file with another rate is converted.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "platform/dsp/frame.h"
#include "platform/dsp/soundDevice.h"

using Samples = std::vector<int16_t>;

std::optional<Samples> loadSound(const std::string& path);  // none: the file is missing, or holds no such sound
bool saveSound(const std::string& path, std::span<const int16_t> samples);  // false: the old file may have stayed

// Hands the sound to `write` in pieces of 10 ms. It stops and answers false as soon as `write` answers false.
template <typename Write>
bool playInPieces(std::span<const int16_t> sound, Write write) {
    constexpr size_t PIECE = SoundDevice::PERIOD_SAMPLES;
    for (size_t start = 0; start < sound.size(); start += PIECE)
        if (!write(sound.subspan(start, std::min(PIECE, sound.size() - start))))
            return false;
    return true;
}
