#include "core/log/rateLimitedLog.h"

#include <algorithm>
#include <cstdio>
#include <mutex>
#include <utility>

#include "core/log/eventLog.h"

void RateLimitedLog::warn(const char* format, ...) {
    va_list arguments;
    va_start(arguments, format);
    log(LogLevel::warning, format, arguments);
    va_end(arguments);
}

void RateLimitedLog::info(const char* format, ...) {
    va_list arguments;
    va_start(arguments, format);
    log(LogLevel::info, format, arguments);
    va_end(arguments);
}

void RateLimitedLog::log(LogLevel level, const char* format, va_list arguments) {
    constexpr auto INTERVAL = 1min;
    constexpr int MAX_BURST = 5;  // the number of lines that may come at once
    unsigned suppressed = 0;
    {
        const std::lock_guard lock(m_mutex);
        const auto now = Deadline::Clock::now();
        if (m_nextLineDue > now + (MAX_BURST - 1) * INTERVAL) {
            ++m_suppressed;
            return;
        }
        m_nextLineDue = std::max(m_nextLineDue, now) + INTERVAL;
        suppressed = std::exchange(m_suppressed, 0);
    }
    char text[256];
    vsnprintf(text, sizeof text, format, arguments);
    if (suppressed == 0)
        logAt(level, "%s", text);
    else
        logAt(level, "%s (and %u more of the kind)", text, suppressed);
}
