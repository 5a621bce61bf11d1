// The key of the user from which it follows what the calling task does now. Every message and every MessageTimer hands
// it on, so that anybody can tell what the user has brought about from what the phone does by itself.
#pragma once

#include <chrono>

struct UsersKey {
    using Clock = std::chrono::steady_clock;

    Clock::time_point pressed;  // long ago: none

    // What comes later is a surprise to him, too.
    bool isFresh() const { return Clock::now() - pressed < std::chrono::seconds(1); }
};

inline thread_local UsersKey followedKey;

inline void followKeyOfNow() {
    followedKey.pressed = UsersKey::Clock::now();
}
