// The timer functions of platform/tasks/taskLib.h, under a common lock. New code uses messageTimer.h.
// A routine that has begun may still be running when wdCancelSafe or wdDeleteSafe returns.
#pragma once

#include "platform/tasks/taskLib.h"

// Boot calls it once. It makes the lock, and registers the timers for dumps (core/debug/dumper.h).
void wdLockInit();
int wdCreateSafe();  // the id of a new timer; 0: it has failed
// The others return 0: done, or -1: it has failed.
// Calls `routine` once, at `end`. A timer that runs already starts anew. taskLib.h says what the routine may do.
int wdStartSafe(int timer, Deadline end, WdRoutine routine, intptr_t argument);
int wdCancelSafe(int timer);  // 0 also if the timer is not running
int wdDeleteSafe(int timer);
