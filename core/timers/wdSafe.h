// How every task handles its one-shot timers: one at a time, under the one timer lock.
#pragma once

#include "platform/taskLib.h"

void wdLockInit();  // makes the lock WdSem; without it the first call does
int wdCreateSafe();
int wdStartSafe(int timer, int ticks, WdRoutine routine, intptr_t argument);
int wdCancelSafe(int timer);
int wdDeleteSafe(int timer);
