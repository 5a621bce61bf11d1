// Remembers the SPIs of new SAs, of both directions, for a minute. The gateway may complain of such an SPI because it
// has not installed its own side yet; then the phone keeps the SA.
#pragma once

#include <map>

#include "core/timers/agenda.h"

class RecentSpis {
public:
    explicit RecentSpis(const Agenda& agenda) : m_agenda(agenda) {}

    void add(uint32_t spi) {
        std::erase_if(m_until, [&](const auto& entry) { return entry.second <= m_agenda.now(); });
        m_until.emplace(spi, m_agenda.now() + std::chrono::seconds(60));
    }
    bool contains(uint32_t spi) const {
        const auto entry = m_until.find(spi);
        return entry != m_until.end() && entry->second > m_agenda.now();
    }

private:
    const Agenda& m_agenda;
    std::map<uint32_t, Agenda::Clock::time_point> m_until;
};
