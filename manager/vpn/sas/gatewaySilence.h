// Notices that the gateway has been silent for some seconds although the phone has sent packets. After a power failure
// a gateway does not know the phone's SAs any more, and ignores its packets.
#pragma once

#include <chrono>

class GatewaySilence {
public:
    using Clock = std::chrono::steady_clock;

    // Call these for each packet through the tunnel. True: the gateway may have forgotten the SAs, and new ones are
    // needed. While the silence goes on, recordSent() answers true again every two seconds.
    bool recordSent(Clock::time_point now);
    void recordReceived() { m_unanswered = 0; }

    // Call it when the gateway has agreed on new SAs. If recordSent() has asked for them, it now answers false for five
    // minutes: a gateway that stays silent although it has new SAs simply has nothing to send.
    void onNewSas(Clock::time_point now);

private:
    // Packets sent within one second count as one, because the last packets of every call get no answer.
    int m_unanswered = 0;
    Clock::time_point m_since{}, m_lastCounted{}, m_nextDoubt{};
    bool m_isDoubted = false;
};
