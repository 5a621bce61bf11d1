// Converts the sample rate of an audio stream.
#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <vector>

struct SpeexResamplerState_;

class Resampler {
public:
    Resampler(int fromRate, int toRate);

    void convert(std::span<const int16_t> in, std::span<int16_t> out);  // `in` and `out` must have the same duration
    // Converts a complete recording, without the delay of a stream.
    static std::vector<int16_t> convertRecording(std::vector<int16_t> sound, int fromRate, int toRate);

private:
    std::unique_ptr<SpeexResamplerState_, void (*)(SpeexResamplerState_*)> m_state;
};
