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
    constexpr auto PRICE = 1min;
    constexpr int AT_ONCE = 5;
    unsigned leftOut = 0;
    {
        const std::lock_guard lock(m_mutex);
        const auto now = Deadline::Clock::now();
        if (m_paidUntil > now + (AT_ONCE - 1) * PRICE) {
            ++m_leftOut;
            return;
        }
        m_paidUntil = std::max(m_paidUntil, now) + PRICE;
        leftOut = std::exchange(m_leftOut, 0);
    }
    char text[256];
    vsnprintf(text, sizeof text, format, arguments);
    if (leftOut == 0)
        logAt(level, "%s", text);
    else
        logAt(level, "%s (and %u more of the kind)", text, leftOut);
}
