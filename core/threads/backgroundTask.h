// A task without a message queue, which other tasks can start and stop. Only one instance runs at a time. Thread-safe.
#pragma once

#include <atomic>

#include "platform/tasks/mutex.h"
#include "platform/tasks/taskLib.h"

class BackgroundTask {
public:
    BackgroundTask(const char* name, int priority) : m_name(name), m_priority(priority) {}

    // If the task is still running, ignores `body` and returns true. Returns false if the task could not be started,
    // which is logged.
    bool start(TaskBody body);
    // Tells the task to stop, and waits until it has ended. The task itself must not call this. The destructor does not
    // stop the task.
    void stop();
    bool isRunning() const;

private:
    const char* const m_name;
    const int m_priority;
    RecursiveMutex m_mutex;  // locked while the task starts or stops
    std::atomic<int> m_task{0};
};
