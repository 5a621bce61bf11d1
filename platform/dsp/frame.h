// A frame is the DSP's unit of sound: 10 ms of one channel at 16 kHz, whatever the codec.
#pragma once

#include <algorithm>
#include <array>
#include <chrono>
#include <cstdint>

inline constexpr int DSP_RATE = 16000;
inline constexpr std::chrono::milliseconds FRAME_TIME{10};
inline constexpr size_t FRAME_SAMPLES = 160;
using Frame = std::array<int16_t, FRAME_SAMPLES>;

// The DSP makes two frames at a time, so its task wakes half as often. Waking it costs more than the arithmetic.
using Period = std::array<Frame, 2>;
inline constexpr std::chrono::milliseconds PERIOD_TIME = FRAME_TIME * std::tuple_size_v<Period>;

using SoundTime = std::chrono::steady_clock::time_point;

inline int16_t saturated(float sample) {  // clips what is too loud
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
