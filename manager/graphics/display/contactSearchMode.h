// Tells the display that the user is searching the contacts. The contacts write these values, text entry reads them;
// any task may do so at any time.
#pragma once

#include <atomic>

struct ContactSearchMode {
    std::atomic<bool> isOn{false};      // the name to be found is typed in the line above the list
    std::atomic<bool> hasMatch{false};  // false: no contact begins with the typed text, so no character can be added
    // The contacts' message queue. It gets CHARACTER_COMMITTED when no further tap has followed, so that the last
    // character is final.
    std::atomic<int> characterQueue{0};
};

inline ContactSearchMode contactSearchMode;
