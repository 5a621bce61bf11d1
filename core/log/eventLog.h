// The event log: every text goes to the black-box log and, when a log server is set up, to the maintenance task for
// syslog. Levels run from 0 (most severe) to 7; 3 is a failure, 4 a common error.
#pragma once

#include <string_view>

// Those of syslog.
enum class LogLevel { emergency, alert, critical, failure, warning, notice, info, debug };

void logCritical(const char* format, ...) __attribute__((format(printf, 1, 2)));
void logFailure(const char* format, ...) __attribute__((format(printf, 1, 2)));
void logWarning(const char* format, ...) __attribute__((format(printf, 1, 2)));
void logNotice(const char* format, ...) __attribute__((format(printf, 1, 2)));
void logInfo(const char* format, ...) __attribute__((format(printf, 1, 2)));
void logDebug(const char* format, ...) __attribute__((format(printf, 1, 2)));
void logAt(LogLevel level, const char* format, ...) __attribute__((format(printf, 2, 3)));

void logEvent(std::string_view text, int level, int argument);
void logEventLevel4(std::string_view text, int argument);
void logEventNoArg(std::string_view text, int level);
void logEventText(std::string_view text, int level);
void logStartupEvent(std::string_view text, int level, int argument);
void logForwardToMoam(std::string_view text, int level, int argument);  // without an entry in the black-box log
void logEventf(int level, int argument, const char* format, ...) __attribute__((format(printf, 3, 4)));
void logToSyslog(const char* text);
