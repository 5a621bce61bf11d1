// Logs events for administrators to the console, the black box (blackBox.h) and the log server. Each has its own
// threshold for the level. Text is truncated to 253 characters.
//
//     logWarning("The link to %s is down", server);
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

// Logs an important event during startup to the same places. The black box keeps it in its startup log.
void logStartupEvent(LogLevel level, std::string_view text);
// Only for ReBootIPT(): writes the reason for a restart to the machine's syslog, and nowhere else. nullptr if there is
// none.
void logToSyslog(const char* text);
