// The state of pushed audio, for the other tasks of the audio.
#pragma once

#include <atomic>

#include "platform/tasks/deadline.h"

struct PushStatus {
    enum class Phase {
        none,
        settingUp,     // a transmit push asks the user to speak; calls still have the audio
        active,        // the push has the audio, and nothing is sent: neither to the push server nor to a call
        transmitting,  // the push has the audio, and the user's voice goes to the push server
    };

    bool hasBegun() const { return phase != Phase::none; }
    bool hasAudio() const { return phase >= Phase::active; }
    // Call it for each packet that comes from the push server or goes there. When the packets stop, the phone ends the
    // push.
    void onPacket() { lastPacket = Deadline::Clock::now(); }

    std::atomic<Phase> phase{Phase::none};  // only "tAudio" changes it
    std::atomic<Deadline::Clock::time_point> lastPacket{};
};

inline PushStatus pushStatus;
