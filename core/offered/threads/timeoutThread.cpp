#include "core/offered/threads/timeoutThread.h"

#include "core/offered/log/logger.h"
#include "platform/tasks/taskLib.h"

namespace Utils {

CTimeoutThread::CTimeoutThread(uint32_t milliseconds, std::function<void()> observer, bool repeats)
    : m_milliseconds(milliseconds), m_observer(std::move(observer)), m_repeats(repeats) {}

int CTimeoutThread::Run() {
    if (!m_observer) {
        CLogger::GetInstance().ErrorA(CLogger::CORE, "Run(): No timeout observer has been set.\n");
        return -1;
    }
    if (m_milliseconds < MINIMUM_MILLISECONDS) {
        CLogger::GetInstance().ErrorA(
            CLogger::CORE,
            "Run(): Request timeout interval (%u msec) is less than the minimum wait period (%u msec).\n",
            m_milliseconds, MINIMUM_MILLISECONDS);
        return -1;
    }
    return m_thread.Start(
        "tTimeoutThread", [this] { return countDown(); }, 140);
}

int CTimeoutThread::countDown() const {
    do {
        if (taskDelay(std::chrono::milliseconds(m_milliseconds)) != 0)
            break;  // told to stop
        m_observer();
    } while (m_repeats);
    return 0;
}

}  // namespace Utils
