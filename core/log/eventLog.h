// The event log: every text goes to the black-box log and, when a log server is set up, to the maintenance task for
// syslog.
#pragma once

#include <string_view>

#include "core/log/logLevel.h"

void logCritical(const char* format, ...) __attribute__((format(printf, 1, 2)));
void logFailure(const char* format, ...) __attribute__((format(printf, 1, 2)));
void logWarning(const char* format, ...) __attribute__((format(printf, 1, 2)));
void logNotice(const char* format, ...) __attribute__((format(printf, 1, 2)));
void logInfo(const char* format, ...) __attribute__((format(printf, 1, 2)));
void logDebug(const char* format, ...) __attribute__((format(printf, 1, 2)));
void logAt(LogLevel level, const char* format, ...) __attribute__((format(printf, 2, 3)));

// Into the log of all starts, in place of that of this run.
void logStartupEvent(LogLevel level, std::string_view text);
void logToSyslog(const char* text);
