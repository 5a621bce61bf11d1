// The way into the craft menu: the user presses Mute, the digits of a code and "#" while the phone is on hook. If the
// screen in front forbids it (CUIMgr::craftAccess), these keys have their ordinary meaning.
#pragma once

#include <chrono>
#include <string>

class HiddenSequence {
public:
    using Clock = std::chrono::steady_clock;

    // Call it when handle() has answered false for the key Mute, if the phone is on hook.
    void start(Clock::time_point now = Clock::now());
    // Call it for every key. True: the key is a digit or the "#" of the sequence, and nobody else gets it. "#" after a
    // right code opens the craft menu; after a wrong one nothing happens. Any other key, or six seconds without one,
    // ends the sequence.
    bool handle(int keyCode, Clock::time_point now = Clock::now());

private:
    Clock::time_point m_end;
    std::string m_digits;
};
