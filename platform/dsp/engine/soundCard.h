// The machine's loudspeaker and microphone. PHONE_AUDIO names the ALSA device: without it "default", and with "none"
// there is no sound.
//
// The phone makes sound by its own clock. If the card is slower, its queue grows, and a frame is dropped now and then.
// Opening the card takes a moment; otherwise no function waits. If playing or recording fails, that direction is silent
// until close().
#pragma once

#include <optional>

#include "platform/dsp/engine/soundStream.h"

class SoundCard {
public:
    SoundCard();

    // A Period has 20 ms of sound.
    void play(const Period& sound);  // opens the loudspeaker, if need be
    Period record();                 // opens the microphone, if need be; silence while it has too little sound
    void closeMicrophone() { m_capture = {.isCapture = true, .hasFailed = m_capture.hasFailed}; }
    void close();

    bool isLoudspeakerOpen() const { return m_playback.isRunning; }
    bool isMicrophoneOpen() const { return m_capture.isRunning; }
    // The time that sound spends in the queues to the loudspeaker and from the microphone. None: one of them is closed.
    std::optional<std::chrono::milliseconds> roundTrip() const;

private:
    struct Direction {
        bool isCapture;
        std::unique_ptr<SoundStream> stream = nullptr;
        bool isRunning = false;
        bool hasFailed = false;
        int periodsTooLong = 0;  // for how many periods in a row the queue was too long

        bool staysTooLong(bool isTooLong);
    };

    bool ensureRunning(Direction& direction);
    void restart(Direction& direction);
    void recover(Direction& direction, long error);
    void fail(Direction& direction, long error);

    static constexpr int FIRST_LEAD = 2, MAX_LEAD = 10;

    std::string m_name;
    Direction m_playback{.isCapture = false};
    Direction m_capture{.isCapture = true};
    int m_lead = FIRST_LEAD;  // how many frames are queued before playing begins; more after each underrun
    bool m_hasComplained = false;
};
