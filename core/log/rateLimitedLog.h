// Limits the rate of events that could flood the log, because anyone can trigger them or because they recur all day.
// Logs the first few, and then one per minute with the number of those suppressed. Thread-safe.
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
    Deadline::Clock::time_point m_nextLineDue{};  // when the next line would be due at one line per minute
    unsigned m_suppressed = 0;
};
