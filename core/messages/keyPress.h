// Tells whether the phone does something because the user has pressed a key, or by itself.
//
// Each task knows the key press that has led to what it does now. Every message hands it on to the task that receives
// the message, also a message that a MessageTimer sends later.
#pragma once

#include <chrono>

struct KeyPress {
    using Clock = std::chrono::steady_clock;

    Clock::time_point pressed;  // the default, long ago, means: no key has led to this

    // The user expects what follows within a second. What comes later surprises them, as if it came by itself.
    bool isRecent() const { return Clock::now() - pressed < std::chrono::seconds(1); }
    // For code that delivers messages, such as TaskMessage::receive(): the key press behind a message that has waited
    // since `posted`. That time does not count, for the user also expects what a busy phone does late.
    KeyPress withoutQueueTime(Clock::time_point posted) const { return {pressed + (Clock::now() - posted)}; }
};

inline thread_local KeyPress causingKeyPress;  // of the calling task

// The user has just pressed or released a key, or moved the handset. What the calling task does next follows from that.
inline void recordKeyPress() {
    causingKeyPress.pressed = KeyPress::Clock::now();
}
