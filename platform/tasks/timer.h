// What the task layer itself needs of its timers, beyond taskLib.h.
#pragma once

#include "platform/tasks/deadline.h"
#include "platform/tasks/taskLib.h"

// As wdStart, but for a moment that need not fall on a tick.
int wdStartAt(int timer, Deadline::Clock::time_point end, WdRoutine routine, intptr_t argument);
