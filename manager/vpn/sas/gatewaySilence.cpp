/*
 * Counts sent packets that got no reply, and limits how often new SAs are requested.
 */
#include "manager/vpn/sas/gatewaySilence.h"

#include <utility>

using namespace std::chrono_literals;

bool GatewaySilence::recordSent(Clock::time_point now) {
    constexpr int PACKETS = 3;
    constexpr auto TIMEOUT = 3s, REQUEST_INTERVAL = 2s, COUNTING_INTERVAL = 1s;
    if (m_unanswered == 0)
        m_since = now;
    if (m_unanswered == 0 || now - m_lastCounted >= COUNTING_INTERVAL) {
        m_unanswered++;
        m_lastCounted = now;
    }
    // With a packet each second from 0 s, three are counted at 2 s, but the first true comes at 3
    // s, and the next at 5 s.
    if (m_unanswered < PACKETS || now - m_since < TIMEOUT || now < m_nextRequest)
        return false;
    m_nextRequest = now + REQUEST_INTERVAL;
    return m_isRequested = true;
}

void GatewaySilence::onNewSas(Clock::time_point now) {
    constexpr auto PAUSE_AFTER_REQUEST = 5min;
    if (std::exchange(m_isRequested, false))
        m_nextRequest = now + PAUSE_AFTER_REQUEST;
}
