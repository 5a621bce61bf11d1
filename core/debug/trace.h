// Traces for developers on the standard error stream, by level: a level prints nothing until it is switched on. The
// phone's own traces take another way, that of core/log/moduleLogger.h.
#pragma once

#include <cstdarg>

// All of them answer what was printed, or a negative value for a level that is off.
int dbgTraceSrc(int level, const char* file, int line, const char* format, ...) __attribute__((format(printf, 4, 5)));
int dbgTrace(int level, const char* format, ...) __attribute__((format(printf, 2, 3)));
int dbgTraceLine(int level, const char* text, const char* file, int line);

// In the place of a trace that is switched off for good.
constexpr const char* identity_fmt(const char* format) {
    return format;
}

// At most 20 levels are on; a further one is refused. A change lists them.
void dbgLevelAdd(int level);
void dbgLevelRemove(int level);
void dbgLevelSet(int level);  // this one alone; 0 for none
int dbgLevelFind(int level);  // its place in the ordered set, or -1
void dbgLevelShow();

void dbgSetNeedSourceInfo(int on);  // add the place in the source to traces that carry it
void dbgShowNeedSourceInfo();
void dbgSetNeedLock(int on);  // keep the traces of several tasks apart
void dbgShowNeedLock();
