// The state of pushed audio, shared by the tasks of the audio.
#pragma once

#include <atomic>

#include "platform/tasks/deadline.h"

struct PushStatus {
    enum class Phase {
        none,
        settingUp,  // a transmit push asks the user to speak; calls still have the audio
        active,  // the push is using the audio, but the phone sends nothing, neither to the push server nor to a call
        transmitting,  // the push is using the audio, and the phone sends the user's voice to the push server
    };

    bool hasBegun() const { return phase != Phase::none; }
    bool hasAudio() const { return phase >= Phase::active; }
    // Call for each packet received from the push server or sent to it. If there are none for too long, the push ends.
    void onPacket() { lastPacket = Deadline::Clock::now(); }

    std::atomic<Phase> phase{Phase::none};  // only "tAudio" changes it
    std::atomic<Deadline::Clock::time_point> lastPacket{};
};

inline PushStatus pushStatus;
