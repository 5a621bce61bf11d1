// The severity of an event, numbered as in syslog.
#pragma once

enum class LogLevel { emergency, alert, critical, failure, warning, notice, info, debug };

// Returns whether an event is logged. `threshold` is the first level that is not: 0 logs nothing, 8 everything.
constexpr bool passesThreshold(LogLevel level, int threshold) {
    return static_cast<int>(level) < threshold;
}
