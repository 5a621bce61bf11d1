// The task "PIDWaiter", which waits for child processes so that none stays behind as a zombie. Those of
// platform/programs/ do not need it.
#pragma once

#include <sys/types.h>

#include "platform/tasks/deadline.h"

// Hands a child to the task, waiting for room in its queue until the deadline. 0 or -1.
int PidWaiter_addPid(pid_t child, Deadline forRoom);

int tPidWaiter();
