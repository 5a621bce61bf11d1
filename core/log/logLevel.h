// How severe an event is, in the numbers of syslog.
#pragma once

enum class LogLevel { emergency, alert, critical, failure, warning, notice, info, debug };

// Settings name the first level that is left out: 0 lets nothing pass, 8 everything.
constexpr bool passesThreshold(LogLevel level, int threshold) {
    return static_cast<int>(level) < threshold;
}
