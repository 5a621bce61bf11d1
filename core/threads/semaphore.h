// A counting semaphore, which is initially 0.
#pragma once

#include <mutex>

#include "platform/tasks/task.h"

class CSemaphore {
public:
    static constexpr int SUCCESS = 3;

    int take() {  // blocks while the count is 0. Returns SUCCESS, or -1 if the calling task has been told to stop
        StoppableWait wait(m_mutex, m_given);
        const std::lock_guard lock(m_mutex);
        if (!wait.until(Deadline::never(), [this] { return m_count > 0; }))
            return -1;
        --m_count;
        return SUCCESS;
    }
    int give() {
        const std::lock_guard lock(m_mutex);
        ++m_count;
        m_given.notifyAll();
        return SUCCESS;
    }

private:
    Mutex m_mutex;
    Condition m_given;
    int m_count = 0;
};
