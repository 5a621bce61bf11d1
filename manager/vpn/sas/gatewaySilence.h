// Detects that the gateway has been silent for some seconds although the phone has sent packets. After a power failure
// a gateway has lost the phone's SAs, and ignores its packets.
#pragma once

#include <chrono>

class GatewaySilence {
public:
    using Clock = std::chrono::steady_clock;

    // Call these for each packet through the tunnel. recordSent() returns true if the gateway may have lost the SAs, so
    // that new ones are needed. While the silence continues, it returns true again every two seconds.
    bool recordSent(Clock::time_point now);
    void recordReceived() { m_unanswered = 0; }

    // Call when the gateway has agreed on new SAs. If recordSent() has requested them, it then returns false for five
    // minutes: a gateway that stays silent despite new SAs simply has nothing to send.
    void onNewSas(Clock::time_point now);

private:
    // Packets sent within one second are counted as one, since the last packets of every call get no reply.
    int m_unanswered = 0;
    Clock::time_point m_since{}, m_lastCounted{}, m_nextRequest{};
    bool m_isRequested = false;  // recordSent() has returned true since the last new SAs
};
