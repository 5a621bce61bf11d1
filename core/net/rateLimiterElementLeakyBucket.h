// Limits how often something may happen: at most `limit` events at once, and then at most `limit` more in each period,
// spread evenly over it. Only one task may use an object.
#pragma once

#include <chrono>
#include <cstdint>

class RateLimiterElementLeakyBucket {
public:
    using Clock = std::chrono::steady_clock;
    enum Answer {
        ACCEPTED = 0,
        REFUSED = 1,
        REFUSED_AGAIN = 2,   // the event before was refused, too, so there is no need to log it again
        NOT_CONFIGURED = 3,  // the limit or the period is 0: events are not counted, and none is refused
    };

    RateLimiterElementLeakyBucket() = default;
    RateLimiterElementLeakyBucket(uint32_t limit, uint32_t periodSeconds, Clock::time_point now = Clock::now())
        : m_limit(limit), m_periodSeconds(periodSeconds), m_lastDrain(now) {}

    void setLimit(uint32_t events) { m_limit = events; }
    void setPeriod(uint32_t seconds) { m_periodSeconds = seconds; }

    // Counts an event if it may happen now. It may not if the answer is REFUSED or REFUSED_AGAIN.
    Answer allow(Clock::time_point now = Clock::now());

private:
    void drain(Clock::time_point now);

    uint32_t m_limit = 0;
    uint32_t m_periodSeconds = 0;
    uint32_t m_level = 0;
    Clock::time_point m_lastDrain = Clock::now();
    Answer m_last = ACCEPTED;
};
