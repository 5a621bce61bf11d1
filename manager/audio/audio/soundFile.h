// Loads and saves wave files in the phone's file system: mono, with 16-bit samples. In memory, the sample rate is
// always 16 kHz; files with another rate are converted.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "platform/dsp/frame.h"
#include "platform/dsp/soundDevice.h"

using Samples = std::vector<int16_t>;

// Returns std::nullopt if the file is missing, malformed or empty.
std::optional<Samples> loadSound(const std::string& path);
// If this returns false, the file may still have its old content.
bool saveSound(const std::string& path, std::span<const int16_t> samples);

// Passes the samples to `write` in chunks of 10 ms. Stops and returns false as soon as `write` returns false.
template <typename Write>
bool playInChunks(std::span<const int16_t> sound, Write write) {
    constexpr size_t CHUNK = SoundDevice::PERIOD_SAMPLES;
    for (size_t start = 0; start < sound.size(); start += CHUNK)
        if (!write(sound.subspan(start, std::min(CHUNK, sound.size() - start))))
            return false;
    return true;
}
