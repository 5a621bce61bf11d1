// Tells the display that the user is searching the contacts. The contacts write these values, text entry reads them;
// any task may do so at any time.
#pragma once

#include <atomic>

struct ContactSearchMode {
    std::atomic<bool> isOn{false};       // the name to be found is typed in the line above the list
    std::atomic<bool> hasMatch{false};   // false: no contact begins with the typed text, so no character can be added
    std::atomic<int> characterQueue{0};  // the contacts' message queue: gets CHARACTER_COMMITTED for a final character
};

inline ContactSearchMode contactSearchMode;
