// The timer functions of platform/tasks/taskLib.h under a common lock. New code uses messageTimer.h. wdCancelSafe and
// wdDeleteSafe do not wait for a routine that is already running.
#pragma once

#include "platform/tasks/taskLib.h"

// Called once, at boot. Creates the lock, and registers the timers for dumps (core/debug/dumper.h).
void wdLockInit();
int wdCreateSafe();  // returns the id of a new timer, or 0 on failure
// The others return 0 on success and -1 on failure.
// Calls `routine` once, at `expiry`. Restarts a timer that is already running. taskLib.h says what the routine may do.
int wdStartSafe(int timer, Deadline expiry, WdRoutine routine, intptr_t argument);
int wdCancelSafe(int timer);  // succeeds even if the timer is not running
int wdDeleteSafe(int timer);
