#include "core/offered/locks/waitEvent.h"

#include <mutex>

#include "platform/tasks/task.h"
#include "platform/tasks/taskLib.h"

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
    StoppableWait wait(m_mutex, m_changed);
    std::lock_guard lock(m_mutex);
    const uint32_t signalsBefore = m_signals;
    if (wait.until(deadline, [&] { return m_signalled || m_signals != signalsBefore; }))
        return 0;
    return taskStopRequested() ? -1 : 2;
}
