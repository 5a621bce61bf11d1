// A periodic timer, in addition to the one-shot timers of taskLib.h: calls one routine at a fixed rate, on the timer
// thread. Functions return 0, or -1 on failure; errnoGet() returns the reason.
#pragma once

#include "platform/tasks/taskLib.h"

int sysAuxClkConnect(WdRoutine routine, intptr_t argument);  // replaces the previous routine
int sysAuxClkRateSet(int perSecond);                         // 1 to 1000; 100 by default
int sysAuxClkEnable();
int sysAuxClkDisable();  // does not wait for a routine that is already running
