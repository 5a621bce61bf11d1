// Reads the keypad. "tUIMgr" gets every key; "tAudio" also gets the keys for speaker and headset, and the handset.
#pragma once

#include <set>

#include "core/net/rateLimiterElementLeakyBucket.h"
#include "platform/board/keypad.h"

class KeyScan {
public:
    using Clock = RateLimiterElementLeakyBucket::Clock;

    void handle(const KeypadEvent& event, Clock::time_point now = Clock::now());

private:
    // At most 200 presses are taken at once, and then at most eight a second. Others are ignored, but never the
    // handset.
    static constexpr int BURST = 200;
    static constexpr int SECONDS_FOR_BURST = 25;

    bool admitPress(int key, Clock::time_point now);

    RateLimiterElementLeakyBucket m_guard{BURST, SECONDS_FOR_BURST};
    Clock::time_point m_lastDrop = Clock::time_point::min();  // when a press was last ignored; limits the log
    std::set<int> m_pressed;  // the keys of which "tUIMgr" has got the press, and so must get the release
};

int startKeyScan();  // starts the task "tKeyScan". Returns its id, or -1 if that has failed.
