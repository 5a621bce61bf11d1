// Prints traces for developers to stderr. Each trace has a level, and all levels are disabled by default. The phone no
// longer prints such traces: new code uses core/log/moduleLogger.h.
#pragma once

#include <cstdarg>

// These print a text if the level is enabled, and otherwise return -1. Only dbgTraceLine appends a line break.
int dbgTraceSrc(int level, const char* file, int line, const char* format, ...) __attribute__((format(printf, 4, 5)));
int dbgTrace(int level, const char* format, ...) __attribute__((format(printf, 2, 3)));
int dbgTraceLine(int level, const char* text, const char* file, int line);

// Returns its argument. Takes the place of a removed trace.
constexpr const char* identity_fmt(const char* format) {
    return format;
}

// These enable and disable levels, and print the enabled ones after a change. At most 20 levels can be enabled; further
// ones are ignored.
void dbgLevelAdd(int level);
void dbgLevelRemove(int level);
void dbgLevelSet(int level);  // enables only this level; 0 disables all
int dbgLevelFind(int level);  // returns the index of the level among the enabled ones, or -1 if it is disabled
void dbgLevelShow();          // prints the enabled levels

void dbgSetNeedSourceInfo(int on);  // 1: dbgTraceSrc and dbgTraceLine also print `file` and `line`
void dbgShowNeedSourceInfo();
void dbgSetNeedLock(int on);  // 1: a mutex keeps the output of several tasks from mixing, except that of dbgTrace
void dbgShowNeedLock();
