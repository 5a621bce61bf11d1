// One direction of the sound card, of ALSA or of PulseAudio. Opening it takes a moment; nothing else waits.
//
// Errors are ALSA's on both: -EAGAIN for what will work later, -EPIPE for a queue that has run dry or over.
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

    virtual long start() = 0;          // with an empty queue
    virtual long queuedSamples() = 0;  // to be played or read
    virtual long write(std::span<const Frame> sound) = 0;
    virtual long read(std::span<Frame> sound) = 0;  // no more than is queued
    virtual long delayInSamples() const = 0;        // of the queue and all behind it
};

// That of an ALSA device. One that is PulseAudio's own is opened without ALSA, whose threads would cost more than a
// call.
std::unique_ptr<SoundStream> openSoundStream(const std::string& device, bool isCapture);

// Empty names mean the default ones.
std::unique_ptr<SoundStream> openPulseStream(const std::string& server, const std::string& device, bool isCapture);
