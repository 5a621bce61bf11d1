// Distinguishes what the user has caused by a key press from what the phone does automatically.
//
// Each task knows the key press that caused its current work. A message passes it on to its receiver, even if a
// MessageTimer sends the message later.
#pragma once

#include <chrono>

struct KeyPress {
    using Clock = std::chrono::steady_clock;

    Clock::time_point pressed;  // the clock's epoch if no key press was the cause

    // The user expects a reaction within a second. A later one is as surprising as what happens automatically.
    bool isRecent() const { return Clock::now() - pressed < std::chrono::seconds(1); }
    // For a message that was queued at `posted`: returns its key press, shifted by the time that the message has spent
    // in the queue. isRecent() then ignores that time, since the user expects a reaction even if a busy phone is slow.
    // For code that delivers messages, such as TaskMessage::receive().
    KeyPress withoutQueueTime(Clock::time_point posted) const { return {pressed + (Clock::now() - posted)}; }
};

inline thread_local KeyPress causingKeyPress;  // of the calling task

// Call when the user has pressed or released a key, or moved the handset: the cause of what the calling task does next.
inline void recordKeyPress() {
    causingKeyPress.pressed = KeyPress::Clock::now();
}
