// How severe an event is, in the numbers of syslog.
#pragma once

enum class LogLevel { emergency, alert, critical, failure, warning, notice, info, debug };

// Whether an event is logged. `threshold` is the first level that is not logged any more: 0 logs nothing, 8 everything.
constexpr bool passesThreshold(LogLevel level, int threshold) {
    return static_cast<int>(level) < threshold;
}
