// The state of the contact search. The contacts application sets it, and text entry reads it. Thread-safe.
#pragma once

#include <atomic>

struct ContactSearchMode {
    std::atomic<bool> isOn{false};  // the user types a name above the list; false while "No match found" is shown there
    // If false while `isOn`, no contact begins with the typed text, so that no character can be added.
    std::atomic<bool> hasMatch{false};
    // The message queue of the contacts application. Receives CHARACTER_COMMITTED when the last character is final,
    // since no further tap has followed in time.
    std::atomic<int> characterQueue{0};
};

inline ContactSearchMode contactSearchMode;
