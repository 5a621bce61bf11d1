// A PCM device of the board's sound chip, with 16-bit mono samples at 16 kHz. It records from the current microphone,
// and plays on the current handset, headset or speaker.
#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string_view>

class SoundDevice {
public:
    enum class Direction { playback, capture };
    static constexpr size_t PERIOD_SAMPLES = 160;  // 10 ms

    // `name` is "hw:0,0" or "hw:0,1", which are the same device. Returns nullptr for any other name, or if this
    // direction of the device is in use.
    static std::unique_ptr<SoundDevice> open(std::string_view name, Direction direction);
    ~SoundDevice();  // queued samples are still played

    // These block for about the duration of the samples. They return false if the device was opened for the other
    // direction, or the calling task has been told to stop.
    bool read(std::span<int16_t> samples);
    bool write(std::span<const int16_t> samples);
    // Blocks until everything has been played. Returns false if the calling task has been told to stop.
    bool drain();
    void drop();  // discards queued samples

private:
    explicit SoundDevice(Direction direction) : m_direction(direction) {}
    Direction m_direction;
};
