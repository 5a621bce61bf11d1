// Changes the sample rate of a stream.
#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <vector>

struct SpeexResamplerState_;

class Resampler {
public:
    Resampler(int fromRate, int toRate);

    void convert(std::span<const int16_t> in, std::span<int16_t> out);  // both of the same duration
    static std::vector<int16_t> whole(std::vector<int16_t> sound, int fromRate, int toRate);  // without any delay

private:
    std::unique_ptr<SpeexResamplerState_, void (*)(SpeexResamplerState_*)> m_state;
};
