// How severe an event is, in the numbers of syslog.
#pragma once

enum class LogLevel { emergency, alert, critical, failure, warning, notice, info, debug };

// Whether an event is logged. Settings hold such a threshold: the first level that is not logged any more. So 0 logs
// nothing, and 8 everything.
constexpr bool passesThreshold(LogLevel level, int threshold) {
    return static_cast<int>(level) < threshold;
}
