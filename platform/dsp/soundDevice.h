// A PCM device of the board's sound chip, by its ALSA name: 16-bit samples at 16 kHz, one channel.
//
// It records the microphone of the path that is selected, and plays on that path's transducer.
#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string_view>

class SoundDevice {
public:
    enum class Direction { playback, capture };
    static constexpr size_t PERIOD_SAMPLES = 160;  // 10 ms

    // Null for a name that the board does not have, and while that direction is in use.
    static std::unique_ptr<SoundDevice> open(std::string_view name, Direction direction);
    ~SoundDevice();  // what has been written plays out

    // Each takes as long as its sound. False when the calling task is asked to end.
    bool read(std::span<int16_t> samples);
    bool write(std::span<const int16_t> samples);
    bool drain();
    void drop();

private:
    explicit SoundDevice(Direction direction) : m_direction(direction) {}
    Direction m_direction;
};
