// How every task handles its one-shot timers: one at a time, under the one timer lock.
#pragma once

#include "platform/tasks/taskLib.h"

// Makes the lock WdSem, which otherwise the first call does, and lets a dump tell how many timers have run. Once.
void wdLockInit();
int wdCreateSafe();  // 0 on failure
int wdStartSafe(int timer, Deadline end, WdRoutine routine, intptr_t argument);
int wdCancelSafe(int timer);
int wdDeleteSafe(int timer);
