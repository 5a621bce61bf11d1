// For what a stranger can provoke as often as he likes, or a silent server brings about all day: a few lines are
// logged, then one a minute, which tells how many were left out. Any task may use one.
//
//     static SparseLog log;
//     log.warn("Refused a connection from %s", peer);
#pragma once

#include <cstdarg>

#include "core/log/logLevel.h"
#include "platform/tasks/deadline.h"
#include "platform/tasks/mutex.h"

class SparseLog {
public:
    void warn(const char* format, ...) __attribute__((format(printf, 2, 3)));
    void inform(const char* format, ...) __attribute__((format(printf, 2, 3)));

private:
    void log(LogLevel level, const char* format, va_list arguments) __attribute__((format(printf, 3, 0)));

    Mutex m_mutex;
    Deadline::Clock::time_point m_paidUntil{};  // each line costs a minute
    unsigned m_leftOut = 0;
};
