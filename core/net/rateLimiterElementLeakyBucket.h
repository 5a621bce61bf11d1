// A leaky bucket rate limiter. Allows a burst of `limit` events, and then `limit` more per period, evenly spaced. Not
// thread-safe.
#pragma once

#include <chrono>
#include <cstdint>

class RateLimiterElementLeakyBucket {
public:
    using Clock = std::chrono::steady_clock;
    enum Answer {
        ACCEPTED = 0,
        REFUSED = 1,
        REFUSED_AGAIN = 2,   // the previous event was refused, too, so there is no need to log this one
        NOT_CONFIGURED = 3,  // the limit or the period is 0: all events are allowed
    };

    RateLimiterElementLeakyBucket() = default;
    RateLimiterElementLeakyBucket(uint32_t limit, uint32_t periodSeconds, Clock::time_point now = Clock::now())
        : m_limit(limit), m_periodSeconds(periodSeconds), m_lastDrain(now) {}

    void setLimit(uint32_t events) { m_limit = events; }
    void setPeriod(uint32_t seconds) { m_periodSeconds = seconds; }

    // Returns whether an event may happen now, and counts it if so. REFUSED and REFUSED_AGAIN mean that it may not.
    Answer allow(Clock::time_point now = Clock::now());

private:
    void drain(Clock::time_point now);

    uint32_t m_limit = 0;
    uint32_t m_periodSeconds = 0;
    uint32_t m_level = 0;
    Clock::time_point m_lastDrain = Clock::now();
    Answer m_last = ACCEPTED;
};
