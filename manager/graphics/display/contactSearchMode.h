// Tells the display that the user is searching the contacts. The contacts write these values, text entry reads them;
// any task may do so at any time.
#pragma once

#include <atomic>

struct ContactSearchMode {
    std::atomic<bool> isOn{false};      // the name is typed above the list; false while "No match found" shows there
    std::atomic<bool> hasMatch{false};  // false while `isOn`: no contact begins with the text, so it cannot grow
    // The contacts' message queue. It gets CHARACTER_COMMITTED when no further tap has followed, so that the last
    // character is final.
    std::atomic<int> characterQueue{0};
};

inline ContactSearchMode contactSearchMode;
