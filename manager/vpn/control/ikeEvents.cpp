#include "manager/vpn/control/ikeEvents.h"

#include <mutex>

#include "platform/tasks/task.h"

void IkeEvents::queueEvents() {
    const std::lock_guard lock(m_mutex);
    m_events.clear();
    m_handler = nullptr;
}

void IkeEvents::setHandler(std::function<void(const Event&)> handler) {
    const std::lock_guard lock(m_mutex);
    m_events.clear();
    m_handler = std::move(handler);
}

void IkeEvents::put(Event event) {
    std::function<void(const Event&)> handler;
    {
        const std::lock_guard lock(m_mutex);
        handler = m_handler;
        if (!handler)
            m_events.push_back(std::move(event));
        m_changed.notifyAll();
    }
    if (handler)
        handler(event);
}

std::optional<IkeEvents::Event> IkeEvents::take(Deadline deadline) {
    StoppableWait wait(m_mutex, m_changed);
    const std::lock_guard lock(m_mutex);
    if (!wait.until(deadline, [this] { return !m_events.empty(); }))
        return std::nullopt;
    Event event = std::move(m_events.front());
    m_events.pop_front();
    return event;
}
