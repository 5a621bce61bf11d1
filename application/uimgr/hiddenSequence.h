// The key sequence that opens the craft menu while the phone is on hook: Mute, the digits of a code and "#". If the
// current screen does not allow it (CUIMgr::craftAccess), these keys have their normal function.
#pragma once

#include <chrono>
#include <string>

class HiddenSequence {
public:
    using Clock = std::chrono::steady_clock;

    // Call when the phone is on hook and handle() has returned false for the Mute key.
    void start(Clock::time_point now = Clock::now());
    // Call for every key. Returns true if the key is a digit or the "#" of the sequence, which no application may get.
    // "#" opens the craft menu if the code is valid, and does nothing otherwise. Any other key, or six seconds without
    // one, ends the sequence.
    bool handle(int keyCode, Clock::time_point now = Clock::now());

private:
    Clock::time_point m_deadline;
    std::string m_digits;
};
