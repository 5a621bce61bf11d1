#include "core/process/childReaper.h"

#include <sys/wait.h>

#include <algorithm>
#include <atomic>
#include <cerrno>
#include <cstdio>
#include <cstring>
#include <mutex>
#include <vector>

#include "core/debug/dumper.h"
#include "core/messages/inbox.h"
#include "core/messages/sendToTask.h"
#include "platform/console/console.h"
#include "platform/tasks/mutex.h"
#include "platform/tasks/taskLib.h"

namespace {

constexpr MessageKind<pid_t> CHILD_STARTED{mtCHILDPROCESS};

class Children {
public:
    void add(pid_t child) {
        std::lock_guard lock(m_mutex);
        if (std::find(m_waiting.begin(), m_waiting.end(), child) != m_waiting.end())
            return;
        if (m_waiting.size() == CAPACITY) {
            printLine("ERROR: PidWaiter:Should have added pid %d to wait for but database is already full", child);
            return;
        }
        m_waiting.push_back(child);
        printLine("\nPidWaiter: Add new pid %d to wait for.", child);
    }

    // Reaps the children that have ended. Returns true if others are still running.
    bool reap() {
        std::lock_guard lock(m_mutex);
        std::erase_if(m_waiting, [this](pid_t child) { return hasEnded(child); });
        return !m_waiting.empty();
    }

    void dump(FILE* file) {
        std::lock_guard lock(m_mutex);
        std::fprintf(file, "tPidWaiter handled %d child processes so far.\n", m_reaped);
        if (m_waiting.empty())
            return;
        std::fprintf(file, "Still waiting for pids: ");
        for (size_t i = 0; i < m_waiting.size(); i++)
            std::fprintf(file, "%3d, %s", m_waiting[i], i % 10 == 9 ? "\n                        " : "");
        std::fprintf(file, "\n");
    }

private:
    static constexpr size_t CAPACITY = 100;

    // Also returns true if the phone has no such child: another task's child may later get the same process id.
    bool hasEnded(pid_t child) {
        const pid_t result = ::waitpid(child, nullptr, WNOHANG);
        if (result == child) {
            printLine("PidWaiter: pid %d terminated", child);
            m_reaped++;
            return true;
        }
        if (result == 0)
            return false;
        const int error = errno;
        printLine("ERROR: PidWaiter: error %s while waiting for pid %d", std::strerror(error), child);
        return error == ECHILD;
    }

    Mutex m_mutex;
    std::vector<pid_t> m_waiting;
    int m_reaped = 0;
};

Children& children() {
    static Children instance;
    return instance;
}

bool handle(const TaskMessage& message) {
    if (const auto child = message.get(CHILD_STARTED))
        children().add(*child);
    else
        printLine("WARNING: PidWaiter:got unhandled message type");
    return true;
}

Deadline reapChildren() {
    return children().reap() ? Deadline::in(std::chrono::seconds(3)) : Deadline::never();
}

}  // namespace

int PidWaiter_addPid(pid_t child, Deadline deadline) {
    if (child <= 0)
        return -1;  // fork() has failed; waitpid(-1) would reap the children of all tasks
    return sendToQueue(getTaskMsgQId(TASK_PIDWAITER), CHILD_STARTED, child, {.deadline = deadline}) ? 0 : -1;
}

int tPidWaiter() {
    CDumper::registerApp("tPidWaiter", [](FILE* file) { children().dump(file); });
    return Inbox(TASK_PIDWAITER).serve({.handle = handle, .runTimers = reapChildren});
}
