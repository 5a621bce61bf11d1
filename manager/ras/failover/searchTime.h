// The time for which the phone keeps trying one server. Nothing happens by itself when it is over: the caller asks
// isOver() after each failure to reach the server.
#pragma once

#include <chrono>
#include <optional>

#include "core/timers/agenda.h"

class SearchTime {
public:
    SearchTime(const Agenda& agenda, std::chrono::seconds length) : m_agenda(agenda), m_length(length) {}

    void setLength(std::chrono::seconds length) { m_length = length; }  // also changes a time that runs
    void restart() { m_start = m_agenda.now(); }
    void start() { m_start = m_start.value_or(m_agenda.now()); }  // no effect if it runs or is over
    void clear() { m_start.reset(); }

    // Both are false while it has not been started.
    bool isOver() const { return m_start && m_agenda.now() - *m_start >= m_length; }
    bool isRunning() const { return m_start && !isOver(); }

private:
    const Agenda& m_agenda;
    std::chrono::seconds m_length;
    std::optional<Agenda::Clock::time_point> m_start;
};
