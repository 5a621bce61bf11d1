// Remembers the SPIs of new SAs, of both directions, for a minute. The gateway may send INVALID_SPI for them because it
// has not installed its own SA yet; then the phone keeps the SA.
#pragma once

#include <map>

#include "core/timers/scheduler.h"

class RecentSpis {
public:
    explicit RecentSpis(const Scheduler& scheduler) : m_scheduler(scheduler) {}

    void add(uint32_t spi) {
        std::erase_if(m_expiry, [&](const auto& entry) { return entry.second <= m_scheduler.now(); });
        m_expiry.emplace(spi, m_scheduler.now() + std::chrono::seconds(60));
    }
    bool contains(uint32_t spi) const {
        const auto entry = m_expiry.find(spi);
        return entry != m_expiry.end() && entry->second > m_scheduler.now();
    }

private:
    const Scheduler& m_scheduler;
    std::map<uint32_t, Scheduler::Clock::time_point> m_expiry;
};
