// A task without a queue that runs at most once at a time, whichever other tasks start and stop it.
#pragma once

#include <atomic>

#include "platform/tasks/mutex.h"
#include "platform/tasks/taskLib.h"

class BackgroundTask {
public:
    BackgroundTask(const char* name, int priority) : m_name(name), m_priority(priority) {}

    bool start(TaskBody body);  // true also when it runs already
    void stop();                // returns once it has ended
    bool runs() const;          // until its body has returned

private:
    const char* const m_name;
    const int m_priority;
    RecursiveMutex m_mutex;  // while it starts or stops
    std::atomic<int> m_task{0};
};
