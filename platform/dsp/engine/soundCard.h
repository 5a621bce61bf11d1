// The machine's loudspeaker and microphone. The environment variable PHONE_AUDIO names the ALSA device, by default
// "default"; "none" disables audio.
//
// Audio is paced by the phone's clock. If the card is slower, its queue grows, and a frame is dropped now and then.
// Only opening the card may block, for a moment. If playback or capture fails, that direction is silent until close().
#pragma once

#include <optional>

#include "platform/dsp/engine/soundStream.h"

class SoundCard {
public:
    SoundCard();

    void play(const Period& sound);  // opens the loudspeaker if necessary
    Period record();                 // opens the microphone if necessary; returns silence if too little is queued
    void closeMicrophone() { m_capture = {.isCapture = true, .hasFailed = m_capture.hasFailed}; }
    void close();

    bool isLoudspeakerOpen() const { return m_playback.isRunning; }
    bool isMicrophoneOpen() const { return m_capture.isRunning; }
    // Returns the latency of both queues together, or std::nullopt if loudspeaker or microphone is closed.
    std::optional<std::chrono::milliseconds> roundTrip() const;

private:
    struct Direction {
        bool isCapture;
        std::unique_ptr<SoundStream> stream = nullptr;
        bool isRunning = false;
        bool hasFailed = false;
        int periodsTooLong = 0;  // for how many consecutive periods the queue was too long

        bool trackLongQueue(bool isTooLong);  // call for each period; returns true if a frame must be dropped
    };

    bool ensureRunning(Direction& direction);
    void restart(Direction& direction);
    void recover(Direction& direction, long error);
    void fail(Direction& direction, long error);

    static constexpr int INITIAL_PREBUFFER = 2, MAX_PREBUFFER = 10;

    std::string m_name;
    Direction m_playback{.isCapture = false};
    Direction m_capture{.isCapture = true};
    int m_prebuffer = INITIAL_PREBUFFER;  // frames queued before playback starts; increased after each underrun
    bool m_hasLoggedFailure = false;
};
