// An event that stays signalled, for all who wait now or later, until it is reset.
#pragma once

#include <cstdint>

#include "platform/tasks/mutex.h"

class CWaitEvent {
public:
    void signal();
    void reset();
    bool isSignalled() const;

    // 0 seconds: without limit. Answers 0 when signalled since the call, also if reset again meanwhile; 2 on time-out;
    // -1 when the task is asked to end.
    int wait(int seconds);

private:
    mutable Mutex m_mutex;
    Condition m_changed;
    bool m_signalled = false;
    uint32_t m_signals = 0;
};

// A wait event whose waker leaves a result: 0 when what was waited for is granted, -1 when the wait was cancelled.
class CWaiter : public CWaitEvent {
public:
    int32_t result = 0;  // written before signal()
};
