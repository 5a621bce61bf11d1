// The SPIs of the last minute. A gateway may complain of one that it has only just agreed on.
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
    bool holds(uint32_t spi) const {
        const auto entry = m_until.find(spi);
        return entry != m_until.end() && entry->second > m_agenda.now();
    }

private:
    const Agenda& m_agenda;
    std::map<uint32_t, Agenda::Clock::time_point> m_until;
};
