#include "core/net/rateLimiterElementLeakyBucket.h"

#include <algorithm>

RateLimiterElementLeakyBucket::Answer RateLimiterElementLeakyBucket::allow(Clock::time_point now) {
    if (m_limit == 0 || m_periodSeconds == 0)
        return NOT_CONFIGURED;
    drain(now);
    if (m_level < m_limit) {
        ++m_level;
        return m_last = ACCEPTED;
    }
    return m_last = m_last == ACCEPTED ? REFUSED : REFUSED_AGAIN;
}

void RateLimiterElementLeakyBucket::drain(Clock::time_point now) {
    using namespace std::chrono;
    const microseconds timePerEvent = ceil<microseconds>(duration<double>(seconds(m_periodSeconds)) / m_limit);
    const int64_t drained = (now - m_lastDrain) / timePerEvent;
    if (drained <= 0)
        return;  // keeps m_lastDrain, so that the elapsed time still counts
    m_level -= static_cast<uint32_t>(std::min<int64_t>(drained, m_level));
    m_lastDrain = now;
}
