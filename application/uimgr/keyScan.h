// Reads the keypad. "tUIMgr" gets every key; "tAudio" also gets the speaker and headset keys and the handset's hook
// switch.
#pragma once

#include <set>

#include "core/net/rateLimiterElementLeakyBucket.h"
#include "platform/board/keypad.h"

class KeyScan {
public:
    using Clock = RateLimiterElementLeakyBucket::Clock;

    void handle(const KeypadEvent& event, Clock::time_point now = Clock::now());

private:
    // Accepts a burst of 200 presses, and then eight per second. Ignores all others, but never the handset.
    static constexpr int BURST = 200;
    static constexpr int SECONDS_FOR_BURST = 25;

    bool admitPress(int key, Clock::time_point now);

    RateLimiterElementLeakyBucket m_rateLimiter{BURST, SECONDS_FOR_BURST};
    Clock::time_point m_lastDrop = Clock::time_point::min();  // when a press was last ignored; limits the log
    std::set<int> m_pressedKeys;  // keys whose press "tUIMgr" has got, so that it must also get the release
};

int startKeyScan();  // starts the task "tKeyScan", and returns its id, or -1 on failure
