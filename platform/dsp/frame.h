// A frame is the DSP's unit of audio: 10 ms of mono samples at 16 kHz, regardless of the codec.
#pragma once

#include <algorithm>
#include <array>
#include <chrono>
#include <cstdint>

inline constexpr int DSP_RATE = 16000;
inline constexpr std::chrono::milliseconds FRAME_TIME{10};
inline constexpr size_t FRAME_SAMPLES = 160;
using Frame = std::array<int16_t, FRAME_SAMPLES>;

// The DSP's task processes two frames each time it wakes up, since waking up costs more than the processing.
using Period = std::array<Frame, 2>;
inline constexpr std::chrono::milliseconds PERIOD_TIME = FRAME_TIME * std::tuple_size_v<Period>;

using SoundTime = std::chrono::steady_clock::time_point;

inline int16_t saturated(float sample) {  // clips to 16 bits
    return static_cast<int16_t>(std::clamp<float>(sample, INT16_MIN, INT16_MAX));
}

inline void mixInto(Frame& sum, const Frame& sound, float gain = 1) {
    for (size_t i = 0; i < FRAME_SAMPLES; ++i)
        sum[i] = saturated(sum[i] + sound[i] * gain);
}

// What each transducer of the phone plays during one frame.
struct Transducers {
    Frame handset{};
    Frame headset{};
    Frame speaker{};

    Frame sum() const {
        Frame all = handset;
        mixInto(all, headset);
        mixInto(all, speaker);
        return all;
    }
};
