// A running task as the task layer sees it, and the waits that a request to end cuts short.
#pragma once

#include <atomic>
#include <memory>
#include <string>

#include "platform/tasks/handleTable.h"
#include "platform/tasks/mutex.h"

constexpr int LOWEST_PRIORITY = 255;

class Task {
public:
    Task(std::string name, int priority);
    ~Task();

    const std::string& name() const { return m_name; }
    bool stopRequested() const { return m_stop.load(std::memory_order_acquire); }
    int stopDescriptor() const { return m_stopDescriptor; }
    void requestStop();

    void finish();
    bool waitUntilFinished(const Deadline& deadline);

    int id = 0;
    std::atomic<int> priority;
    std::atomic<pid_t> kernelId{0};  // once its thread runs

private:
    friend class StoppableWait;

    const std::string m_name;
    std::atomic<bool> m_stop{false};
    int m_stopDescriptor;
    Mutex m_waitMutex;  // taken before the mutex of what the task waits for
    Mutex* m_waitsUnder = nullptr;
    Condition* m_waitsFor = nullptr;
    Mutex m_endMutex;
    Condition m_ended;
    bool m_finished = false;
};

HandleTable<Task>& taskTable();
Task* currentTask();  // null outside of any task

// Gives a thread of this process the real-time level of a task priority; on a desk machine it keeps the ordinary one.
void scheduleThread(pid_t thread, int priority);

// A place where the calling task can wait; made before the mutex is locked, gone after it is unlocked.
class StoppableWait {
public:
    StoppableWait(Mutex& mutex, Condition& condition);
    ~StoppableWait();
    StoppableWait(const StoppableWait&) = delete;
    StoppableWait& operator=(const StoppableWait&) = delete;

    // Waits with the mutex held until ready() holds. False at the deadline or when the task has been asked to end.
    // Who makes it hold must wake all who wait, since any of them may be leaving.
    template <typename Ready>
    bool until(const Deadline& deadline, Ready ready) {
        for (;;) {
            if (ready())
                return true;
            if ((m_task && m_task->stopRequested()) || deadline.passed())
                return false;
            m_condition.wait(m_mutex, deadline);
        }
    }

private:
    Task* const m_task;
    Mutex& m_mutex;
    Condition& m_condition;
};

// Sets the calling thread's error code and answers -1.
int failWith(int code);
// The same for a wait in vain: asked to end, or out of time.
int failWait();
// The same for a call that was to make an object: answers 0, which names nothing.
int noHandle(int code);
