// The machine's loudspeaker and microphone: the ALSA device that PHONE_AUDIO names ("default" without it, or "none").
//
// The card is never the clock. It is given and asked for a period at a time, waits for nothing, and drops a frame when
// its queue stays too long. A direction that fails is silent until the card has been closed.
#pragma once

#include <memory>
#include <optional>
#include <string>

#include "platform/dsp/frame.h"

struct _snd_pcm;

class SoundCard {
public:
    SoundCard();

    void play(const Period& sound);  // each opens its direction
    Period record();
    void closeMicrophone() { m_capture.device.reset(); }
    void close();

    bool isPlaying() const { return m_playback.device != nullptr; }
    bool isRecording() const { return m_capture.device != nullptr; }
    // The time that sound spends in both queues; none unless both are open.
    std::optional<std::chrono::milliseconds> roundTrip() const;

private:
    struct Closer {
        void operator()(_snd_pcm* device) const;
    };
    struct Direction {
        bool isCapture;
        std::unique_ptr<_snd_pcm, Closer> device;
        bool hasFailed = false;
        long bufferSamples = 0;
        int periodsTooLong = 0;  // in a row

        bool staysTooLong(bool isTooLong);
    };

    bool ensureOpen(Direction& direction);
    void restart(Direction& direction);
    void recover(Direction& direction, long error);
    void fail(Direction& direction, const char* what, long error);

    static constexpr int FIRST_LEAD = 2, LONGEST_LEAD = 10;

    std::string m_name;
    Direction m_playback{.isCapture = false};
    Direction m_capture{.isCapture = true};
    int m_lead = FIRST_LEAD;  // frames by which playing is ahead; it grows with each underrun
    bool m_hasComplained = false;
};
