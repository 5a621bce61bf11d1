// One direction of the sound card, playback or capture, through ALSA or PulseAudio. Only opening it may block, for a
// moment.
//
// Negative results are error codes of ALSA, also with PulseAudio. -EAGAIN: call again later. -EPIPE: underrun or
// overrun, call start() again. Any other result of start(), write() and read() is success.
#pragma once

#include <memory>
#include <span>
#include <string>

#include "platform/dsp/frame.h"

class SoundStream {
public:
    static constexpr long PERIOD_SAMPLES = FRAME_SAMPLES * std::tuple_size_v<Period>;
    static constexpr long BUFFER_SAMPLES = 10 * PERIOD_SAMPLES;

    virtual ~SoundStream() = default;

    // Starts with an empty queue. Call no other function until it has succeeded. For playback, call write() next.
    virtual long start() = 0;
    virtual long queuedSamples() = 0;                      // waiting to be played or read
    virtual long write(std::span<const Frame> sound) = 0;  // may drop the end if the queue is nearly full
    virtual long read(std::span<Frame> sound) = 0;         // at most what is queued
    // Returns the latency from write() to the loudspeaker, or from the microphone to read().
    virtual long delayInSamples() const = 0;
};

// Opens the ALSA device with this name. If the device only forwards to PulseAudio, uses PulseAudio directly, which
// needs much less CPU time. Never returns nullptr: if the device cannot be opened, start() fails.
std::unique_ptr<SoundStream> openSoundStream(const std::string& device, bool isCapture);

// An empty `server` or `device` selects PulseAudio's default. Never returns nullptr, either.
std::unique_ptr<SoundStream> openPulseStream(const std::string& server, const std::string& device, bool isCapture);
