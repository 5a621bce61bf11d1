// Hands the keys of the keypad to "tUIMgr", and those of speaker, headset and handset to "tAudio" as well.
#pragma once

#include <set>

#include "core/net/rateLimiterElementLeakyBucket.h"
#include "platform/board/keypad.h"

class KeyScan {
public:
    using Clock = RateLimiterElementLeakyBucket::Clock;

    void take(const KeypadEvent& event, Clock::time_point now = Clock::now());

private:
    static constexpr int BURST = 200;
    static constexpr int SECONDS_FOR_BURST = 25;

    bool passesGuard(int key, Clock::time_point now);

    RateLimiterElementLeakyBucket m_guard{BURST, SECONDS_FOR_BURST};
    Clock::time_point m_lastDrop = Clock::time_point::min();
    std::set<int> m_pressed;  // the keys whose press "tUIMgr" got: it gets only their releases
};

int startKeyScan();  // spawns "tKeyScan" with it: the task's id, or -1
