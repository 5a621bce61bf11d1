// A task without a message queue, which other tasks start and stop. It never runs twice at the same time. Any task may
// call.
#pragma once

#include <atomic>

#include "platform/tasks/mutex.h"
#include "platform/tasks/taskLib.h"

class BackgroundTask {
public:
    BackgroundTask(const char* name, int priority) : m_name(name), m_priority(priority) {}

    // True also while the task still runs, even if its work is done: then `body` is ignored. False: the task could not
    // be started; the log says so.
    bool start(TaskBody body);
    // Asks the task to end, and waits until it has. The task itself must not call this, and the destructor does not.
    void stop();
    bool isRunning() const;

private:
    const char* const m_name;
    const int m_priority;
    RecursiveMutex m_mutex;  // held while the task starts or stops
    std::atomic<int> m_task{0};
};
