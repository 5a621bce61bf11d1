// Logs events that an administrator may need to know. A text goes to the console, the black box (blackBox.h) and the
// log server. Each of them has a threshold of its own for the level. A long text is cut after 253 characters.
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

// Logs an important event of a start in the same places. The black box keeps it in its log of all starts.
void logStartupEvent(LogLevel level, std::string_view text);
void logToSyslog(const char* text);  // only into the machine's own log: why the phone restarts. Null: just that it does
