#include "core/locks/waitEvent.h"

#include <mutex>

void CWaitEvent::signal() {
    std::lock_guard lock(m_mutex);
    m_signalled = true;
    ++m_signals;
    m_changed.notifyAll();
}

void CWaitEvent::reset() {
    std::lock_guard lock(m_mutex);
    m_signalled = false;
}

bool CWaitEvent::isSignalled() const {
    std::lock_guard lock(m_mutex);
    return m_signalled;
}

int CWaitEvent::wait(int seconds) {
    const Deadline deadline = seconds == 0 ? Deadline::never() : Deadline::in(std::chrono::seconds(seconds));
    std::lock_guard lock(m_mutex);
    const uint32_t signalsBefore = m_signals;
    while (!m_signalled && m_signals == signalsBefore) {
        if (deadline.passed())
            return 2;
        m_changed.wait(m_mutex, deadline);
    }
    return 0;
}
