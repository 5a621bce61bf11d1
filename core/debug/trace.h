// Prints traces for developers on the standard error stream. Each trace has a level, and a level prints nothing until
// it is switched on. Nothing in the phone prints such traces any more: new code uses core/log/moduleLogger.h instead.
#pragma once

#include <cstdarg>

// These print a text if the level is on. Only dbgTraceLine adds a line end to the text. The result is negative if the
// level is off.
int dbgTraceSrc(int level, const char* file, int line, const char* format, ...) __attribute__((format(printf, 4, 5)));
int dbgTrace(int level, const char* format, ...) __attribute__((format(printf, 2, 3)));
int dbgTraceLine(int level, const char* text, const char* file, int line);

// Stands where a trace was removed. It only returns its argument.
constexpr const char* identity_fmt(const char* format) {
    return format;
}

// These switch levels on and off. After a change they print which ones are on. At most 20 can be on; another one is
// ignored.
void dbgLevelAdd(int level);
void dbgLevelRemove(int level);
void dbgLevelSet(int level);  // switches on this level alone; 0: no level
int dbgLevelFind(int level);  // -1: the level is off. Otherwise its place among those that are on, from 0
void dbgLevelShow();          // prints which levels are on

void dbgSetNeedSourceInfo(int on);  // 1: dbgTraceSrc and dbgTraceLine also print `file` and `line`
void dbgShowNeedSourceInfo();
void dbgSetNeedLock(int on);  // 1: a lock keeps the texts of several tasks apart, except those of dbgTrace
void dbgShowNeedLock();
