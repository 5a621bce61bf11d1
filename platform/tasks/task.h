// Internals of the task layer: a running task, and waits that end when it is told to stop. Other code uses taskLib.h.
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
    int stopDescriptor() const { return m_stopDescriptor; }  // readable once the task has been told to stop
    void requestStop();                                      // also ends the task's StoppableWait

    void markFinished();                               // called by the task as its last action
    bool waitUntilFinished(const Deadline& deadline);  // false if the task is still running

    int id = 0;
    std::atomic<int> priority;
    std::atomic<pid_t> kernelId{0};  // of its thread; 0 until the thread runs

private:
    friend class StoppableWait;

    const std::string m_name;
    std::atomic<bool> m_stop{false};
    int m_stopDescriptor;
    Mutex m_waitMutex;  // guards the next two; locked before the mutex under which the task waits
    Mutex* m_waitsUnder = nullptr;
    Condition* m_waitsFor = nullptr;
    Mutex m_endMutex;
    Condition m_ended;
    bool m_finished = false;
};

HandleTable<Task>& taskTable();
Task* currentTask();  // nullptr if the calling thread is not a task

// Gives any thread of this process the priority of a task, 0 (highest) to 255. No effect on a developer's computer.
void scheduleThread(pid_t thread, int priority);

// A wait on a condition variable that also ends when the calling task is told to stop. Construct it before locking the
// mutex, and unlock the mutex before it is destroyed. Do not hold the mutex while telling such a task to stop.
class StoppableWait {
public:
    StoppableWait(Mutex& mutex, Condition& condition);
    ~StoppableWait();
    StoppableWait(const StoppableWait&) = delete;
    StoppableWait& operator=(const StoppableWait&) = delete;

    // Call with the mutex locked. Blocks until ready() returns true. Returns false if ready() is still false at the
    // deadline or when the task has been told to stop. The code that makes ready() true must notify all waiting
    // threads, since one of them may be about to leave.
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

// To return from a failed function: these set the calling thread's error code (taskLib.h).
int failWith(int code);  // returns -1
int failWait();          // returns -1 after a failed wait; the code says whether the task has been told to stop
int noHandle(int code);  // returns 0, for functions that create a queue or a timer
