// The inside of the task layer: a running task, and waits that end when the task is asked to end. Others use taskLib.h.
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
    int stopDescriptor() const { return m_stopDescriptor; }  // becomes readable when the task is asked to end
    void requestStop();                                      // asks the task to end, and ends its StoppableWait

    void markFinished();                               // the task calls it as its last act
    bool waitUntilFinished(const Deadline& deadline);  // false: the task still runs

    int id = 0;
    std::atomic<int> priority;
    std::atomic<pid_t> kernelId{0};  // of its thread; 0 until the thread runs

private:
    friend class StoppableWait;

    const std::string m_name;
    std::atomic<bool> m_stop{false};
    int m_stopDescriptor;
    Mutex m_waitMutex;  // guards the next two; it is taken before the mutex under which the task waits
    Mutex* m_waitsUnder = nullptr;
    Condition* m_waitsFor = nullptr;
    Mutex m_endMutex;
    Condition m_ended;
    bool m_finished = false;
};

HandleTable<Task>& taskTable();
Task* currentTask();  // null outside of any task

// Gives a thread of this process the priority of a task: 0, the most urgent, to 255. On a developer's computer this
// changes nothing.
void scheduleThread(pid_t thread, int priority);

// Lets a request to end wake the calling task while it waits under a mutex. Make this object before you lock the mutex,
// and unlock the mutex before the object is destroyed. Do not hold the mutex when you ask such a task to end.
class StoppableWait {
public:
    StoppableWait(Mutex& mutex, Condition& condition);
    ~StoppableWait();
    StoppableWait(const StoppableWait&) = delete;
    StoppableWait& operator=(const StoppableWait&) = delete;

    // Call it with the mutex held. It waits until ready() answers true. False: ready() is still false when the deadline
    // passes or the task is asked to end. The code that makes ready() true must notify all waiting threads, since one
    // of them may be about to leave.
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

// A function that has failed returns the result of one of these. They set the calling thread's error code (taskLib.h).
int failWith(int code);  // -1
int failWait();          // -1, for a wait that has ended in vain: the code tells whether the task is to end
int noHandle(int code);  // 0, for a function that makes a queue or a timer
