// A counting semaphore. It is empty at first.
#pragma once

#include <mutex>

#include "platform/tasks/task.h"

class CSemaphore {
public:
    static constexpr int SUCCESS = 3;

    int take() {  // waits until something was given. SUCCESS, or -1: the calling task must end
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
