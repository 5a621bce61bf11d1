// An event for which several tasks can wait. Once it is signalled, all waits end at once until it is reset.
#pragma once

#include <cstdint>

#include "platform/tasks/mutex.h"

class CWaitEvent {
public:
    void signal();
    void reset();
    bool isSignalled() const;

    // Waits for the event; with 0 seconds there is no time limit. 0: the event was signalled, and may have been reset
    // since. 2: the time is over. -1: the calling task must end.
    int wait(int seconds);

private:
    mutable Mutex m_mutex;
    Condition m_changed;
    bool m_signalled = false;
    uint32_t m_signals = 0;
};

// An event with a result for the waiting task. 0: it gets what it has waited for. -1: the wait was cancelled.
class CWaiter : public CWaitEvent {
public:
    int32_t result = 0;  // set it before signal()
};
