// A PCM device of the board's sound chip: 16-bit samples at 16 kHz, one channel. It records from the microphone in
// use, and plays on the handset, headset or speaker in use.
#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string_view>

class SoundDevice {
public:
    enum class Direction { playback, capture };
    static constexpr size_t PERIOD_SAMPLES = 160;  // 10 ms

    // `name` is "hw:0,0" or "hw:0,1", which mean the same device. Null: it is another name, or this direction of the
    // device is in use.
    static std::unique_ptr<SoundDevice> open(std::string_view name, Direction direction);
    ~SoundDevice();  // what has been written is still played

    // Reading and writing take about as long as the sound lasts. False: the device was opened for the other direction,
    // or the calling task has been asked to end.
    bool read(std::span<int16_t> samples);
    bool write(std::span<const int16_t> samples);
    bool drain();  // waits until everything has been played; false: the calling task has been asked to end
    void drop();   // forgets what has not been played or read yet

private:
    explicit SoundDevice(Direction direction) : m_direction(direction) {}
    Direction m_direction;
};
