// Waits until a task has dealt with all that was sent to it before. For a caller who holds no lock, and for whom that
// task never waits.
#pragma once

#include "platform/tasks/taskLib.h"

bool waitUntilCaughtUp(int task, Deadline deadline);  // false: not in time, or the phone has no such task
