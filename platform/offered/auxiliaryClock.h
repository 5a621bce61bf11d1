// A clock beside the timers of taskLib.h: it calls one routine at a steady rate, on the timer thread. Each function
// answers 0, or -1 when it has failed; errnoGet() then tells why.
#pragma once

#include "platform/tasks/taskLib.h"

int sysAuxClkConnect(WdRoutine routine, intptr_t argument);  // in place of the routine before
int sysAuxClkRateSet(int perSecond);                         // 1 to 1000; 100 at first
int sysAuxClkEnable();
int sysAuxClkDisable();  // does not wait for a routine that has begun
