#include "core/threads/backgroundTask.h"

#include <mutex>

#include "core/log/eventLog.h"

bool BackgroundTask::start(TaskBody body) {
    std::lock_guard lock(m_mutex);
    if (isRunning())
        return true;
    const int task = taskSpawn(m_name, m_priority, 0, 0, std::move(body));
    if (task == -1)
        logFailure("Cannot start %s (%d)", m_name, errnoGet());
    else
        m_task = task;
    return task != -1;
}

bool BackgroundTask::isRunning() const {
    const int task = m_task;
    return task != 0 && taskJoin(task, NO_WAIT) != 0;
}

void BackgroundTask::stop() {
    std::lock_guard lock(m_mutex);
    if (!isRunning())
        return;
    taskDelete(m_task);
    taskJoin(m_task, WAIT_FOREVER);
    m_task = 0;
}
