// The machine's loudspeaker and microphone: the ALSA device that PHONE_AUDIO names ("default" without it, or "none").
//
// The card is never the clock. It is given and asked for a period at a time, waits for nothing, and drops a frame when
// its queue stays too long. A direction that fails is silent until the card has been closed.
#pragma once

#include <optional>

#include "platform/dsp/engine/soundStream.h"

class SoundCard {
public:
    SoundCard();

    void play(const Period& sound);  // each opens its direction
    Period record();
    void closeMicrophone() { m_capture = {.isCapture = true, .hasFailed = m_capture.hasFailed}; }
    void close();

    bool isPlaying() const { return m_playback.isRunning; }
    bool isRecording() const { return m_capture.isRunning; }
    // The time that sound spends in both queues; none unless both are open.
    std::optional<std::chrono::milliseconds> roundTrip() const;

private:
    struct Direction {
        bool isCapture;
        std::unique_ptr<SoundStream> stream = nullptr;
        bool isRunning = false;
        bool hasFailed = false;
        int periodsTooLong = 0;  // in a row

        bool staysTooLong(bool isTooLong);
    };

    bool ensureRunning(Direction& direction);
    void restart(Direction& direction);
    void recover(Direction& direction, long error);
    void fail(Direction& direction, long error);

    static constexpr int FIRST_LEAD = 2, LONGEST_LEAD = 10;

    std::string m_name;
    Direction m_playback{.isCapture = false};
    Direction m_capture{.isCapture = true};
    int m_lead = FIRST_LEAD;  // frames by which playing is ahead; it grows with each underrun
    bool m_hasComplained = false;
};
