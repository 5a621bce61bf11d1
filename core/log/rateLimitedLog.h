// Logs events that could fill the log, because a stranger can cause them or because they last all day. The first few
// are logged, then one each minute, which also tells how many were left out. Any task may call.
//
//     static RateLimitedLog log;
//     log.warn("Refused a connection from %s", peer);
#pragma once

#include <cstdarg>

#include "core/log/logLevel.h"
#include "platform/tasks/deadline.h"
#include "platform/tasks/mutex.h"

class RateLimitedLog {
public:
    void warn(const char* format, ...) __attribute__((format(printf, 2, 3)));
    void info(const char* format, ...) __attribute__((format(printf, 2, 3)));

private:
    void log(LogLevel level, const char* format, va_list arguments) __attribute__((format(printf, 3, 0)));

    Mutex m_mutex;
    Deadline::Clock::time_point m_paidUntil{};  // moves on by a minute with each logged line; too far ahead: no line
    unsigned m_leftOut = 0;
};
