// How long the gateway has been silent while the phone was speaking. One that has lost its power does not know the
// phone's packets any more, and says nothing to them.
#pragma once

#include <chrono>

class GatewaySilence {
public:
    using Clock = std::chrono::steady_clock;

    bool noteSent(Clock::time_point now);  // true: it may have forgotten the phone
    void noteReceived() { m_unanswered = 0; }
    void noteNewKeys(Clock::time_point now);  // who agrees on keys has only nothing to send

private:
    // Packets sent within one second count as one: the last ones of every call get no answer.
    int m_unanswered = 0;
    Clock::time_point m_since{}, m_lastCounted{}, m_nextDoubt{};
    bool m_isDoubted = false;
};
