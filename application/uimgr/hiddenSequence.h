// Mute, a code and "#" on a phone that is on hook: the way into the craft menu.
#pragma once

#include <chrono>
#include <string>

class HiddenSequence {
public:
    using Clock = std::chrono::steady_clock;

    void begin(Clock::time_point now = Clock::now());
    // True when the key belongs to the sequence, and means nothing else.
    bool take(int keyCode, Clock::time_point now = Clock::now());

private:
    Clock::time_point m_end;
    std::string m_digits;
};
