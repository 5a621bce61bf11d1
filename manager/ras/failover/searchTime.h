// The time for which the phone keeps trying one server. Nothing happens automatically when it expires: the caller
// checks isOver() after each failure to reach the server.
#pragma once

#include <chrono>
#include <optional>

#include "core/timers/scheduler.h"

class SearchTime {
public:
    SearchTime(const Scheduler& scheduler, std::chrono::seconds length) : m_scheduler(scheduler), m_length(length) {}

    void setLength(std::chrono::seconds length) { m_length = length; }  // also applies to a running time
    void restart() { m_start = m_scheduler.now(); }
    void start() { m_start = m_start.value_or(m_scheduler.now()); }  // does nothing if already started
    void clear() { m_start.reset(); }

    // Both return false if it has not been started.
    bool isOver() const { return m_start && m_scheduler.now() - *m_start >= m_length; }
    bool isRunning() const { return m_start && !isOver(); }

private:
    const Scheduler& m_scheduler;
    std::chrono::seconds m_length;
    std::optional<Scheduler::Clock::time_point> m_start;
};
