// For warnings that a stranger can provoke as often as he likes: a few are logged, then one a minute, which tells how
// many were left out. Any task may use one.
//
//     static SparseLog log;
//     log.warn("Refused a connection from %s", peer);
#pragma once

#include "platform/tasks/deadline.h"
#include "platform/tasks/mutex.h"

class SparseLog {
public:
    void warn(const char* format, ...) __attribute__((format(printf, 2, 3)));

private:
    Mutex m_mutex;
    Deadline::Clock::time_point m_paidUntil{};  // each line costs a minute
    unsigned m_leftOut = 0;
};
