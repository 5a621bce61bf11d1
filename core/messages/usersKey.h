// The key of the user from which it follows what the calling task does now. Every message and every MessageTimer hands
// it on, so that anybody can tell what the user has brought about from what the phone does by itself.
#pragma once

#include <chrono>

struct UsersKey {
    using Clock = std::chrono::steady_clock;

    Clock::time_point pressed;  // long ago: none

    // What comes later is a surprise to him, too.
    bool isFresh() const { return Clock::now() - pressed < std::chrono::seconds(1); }
    // He knows what his key brings, also when a busy phone takes its time.
    UsersKey withoutWaitSince(Clock::time_point posted) const { return {pressed + (Clock::now() - posted)}; }
};

inline thread_local UsersKey followedKey;

inline void followKeyOfNow() {
    followedKey.pressed = UsersKey::Clock::now();
}
