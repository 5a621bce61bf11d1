// The task "PIDWaiter", which waits for child processes to end, so that none remains as a zombie. Not needed for
// programs started by runProgram or ChildProgram (platform/programs/).
#pragma once

#include <sys/types.h>

#include "platform/tasks/deadline.h"

// Requests that the task wait for this child process. Blocks until the deadline while the task's queue is full. Returns
// 0 on success, or -1 if the queue is full or `child` is not a process id. The phone currently does not use this.
int PidWaiter_addPid(pid_t child, Deadline deadline);

int tPidWaiter();  // the task's entry point
