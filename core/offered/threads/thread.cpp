#include "core/offered/threads/thread.h"

#include "core/offered/log/logger.h"
#include "platform/tasks/taskLib.h"

namespace Utils {

CThread::~CThread() {
    End();
    if (m_task)
        taskJoin(m_task, WAIT_FOREVER);
}

int CThread::Start(const std::string& name, std::function<int()> routine, int priority, int stackSize) {
    if (m_task) {
        End();
        taskJoin(m_task, WAIT_FOREVER);
        m_task = 0;
    }
    if (!routine)
        return -1;
    const int task = taskSpawn(name, priority, 0, stackSize, std::move(routine));
    if (task <= 0) {
        CLogger::GetInstance().ErrorA(CLogger::CORE, "Thread[%s] could not be started.\n", name.c_str());
        return -1;
    }
    m_task = task;
    return 0;
}

int CThread::End() {
    if (isRunning())
        taskDelete(m_task);
    return 0;
}

bool CThread::isRunning() const {
    return m_task && taskJoin(m_task, NO_WAIT) != 0;
}

}  // namespace Utils
