// A manual-reset event. signal() wakes all waiting tasks, and further calls of wait() return at once until reset().
#pragma once

#include <cstdint>

#include "platform/tasks/mutex.h"

class CWaitEvent {
public:
    void signal();
    void reset();
    bool isSignalled() const;

    // Waits for the event, indefinitely if `seconds` is 0. Returns 0 if it was signalled, even if it has since been
    // reset; 2 on timeout; and -1 if the calling task has been told to stop.
    int wait(int seconds);

private:
    mutable Mutex m_mutex;
    Condition m_changed;
    bool m_signalled = false;
    uint32_t m_signals = 0;
};

// An event with a result for the waiting task: 0 on success, or -1 if the wait was cancelled.
class CWaiter : public CWaitEvent {
public:
    int32_t result = 0;  // set it before signal()
};
