// One direction of the sound card, by ALSA or by PulseAudio. Opening it takes a moment; the other functions do not
// wait.
//
// A result below 0 is an error of ALSA, also with PulseAudio: -EAGAIN, call again later; -EPIPE, the queue ran empty or
// full, so call start() again. From 0 on, start(), write() and read() have succeeded, whatever the number.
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

    // Begins with an empty queue. Until it has succeeded, call no other function. To play, call write() next.
    virtual long start() = 0;
    virtual long queuedSamples() = 0;                      // how many samples wait to be played, or to be read
    virtual long write(std::span<const Frame> sound) = 0;  // may leave out the end when the queue is nearly full
    virtual long read(std::span<Frame> sound) = 0;         // do not ask for more than is queued
    // How long sound takes from write() to the loudspeaker, or from the microphone to read().
    virtual long delayInSamples() const = 0;
};

// Opens the ALSA device of this name. If that device only leads to PulseAudio, PulseAudio is used directly, which
// takes much less processor time. The result is never null: if the device cannot be opened, start() fails.
std::unique_ptr<SoundStream> openSoundStream(const std::string& device, bool isCapture);

// An empty `server` or `device` means PulseAudio's default. The result is never null here, either.
std::unique_ptr<SoundStream> openPulseStream(const std::string& server, const std::string& device, bool isCapture);
