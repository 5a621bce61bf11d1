// What the other tasks of the audio need to know of a push.
#pragma once

#include <atomic>

#include "platform/tasks/deadline.h"

struct PushStatus {
    enum class Phase {
        none,
        settingUp,     // the user is being asked whether he wants to send
        active,        // it has the stream: the packets of a call go nowhere
        transmitting,  // and what the stream makes is sent
    };

    bool hasAudio() const { return phase != Phase::none; }
    bool isActive() const { return phase >= Phase::active; }
    void notePacket() { lastPacket = Deadline::Clock::now(); }

    std::atomic<Phase> phase{Phase::none};  // written by "tAudio" alone
    std::atomic<Deadline::Clock::time_point> lastPacket{};
};

inline PushStatus pushStatus;
