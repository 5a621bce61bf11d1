#include "manager/vpn/sas/gatewaySilence.h"

#include <utility>

using namespace std::chrono_literals;

bool GatewaySilence::recordSent(Clock::time_point now) {
    constexpr int PACKETS = 3;
    constexpr auto TIMEOUT = 3s, DOUBT_INTERVAL = 2s, COUNTS_AS_ONE = 1s;
    if (m_unanswered == 0)
        m_since = now;
    if (m_unanswered == 0 || now - m_lastCounted >= COUNTS_AS_ONE) {
        m_unanswered++;
        m_lastCounted = now;
    }
    if (m_unanswered < PACKETS || now - m_since < TIMEOUT || now < m_nextDoubt)
        return false;
    m_nextDoubt = now + DOUBT_INTERVAL;
    return m_isDoubted = true;
}

void GatewaySilence::onNewSas(Clock::time_point now) {
    constexpr auto AFTER_A_DOUBT = 5min;
    if (std::exchange(m_isDoubted, false))
        m_nextDoubt = now + AFTER_A_DOUBT;
}
