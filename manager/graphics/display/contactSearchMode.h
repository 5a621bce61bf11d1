// What the contacts' search asks of the lines on the display beyond their contents. Plain values, for every task.
#pragma once

#include <atomic>

struct ContactSearchMode {
    std::atomic<bool> isOn{false};       // the line above the rows is that of the search
    std::atomic<bool> hasMatch{false};   // else it takes no further character
    std::atomic<int> characterQueue{0};  // hears of every character that stands
};

inline ContactSearchMode contactSearchMode;
