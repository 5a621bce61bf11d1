// The task "PIDWaiter". It waits for child processes to end, so that none stays behind as a zombie. Programs that were
// started by platform/programs/ do not need it.
#pragma once

#include <sys/types.h>

#include "platform/tasks/deadline.h"

// Tells the task of a child process. If its queue is full, the call waits for room until the deadline. 0: done. -1: it
// has failed.
int PidWaiter_addPid(pid_t child, Deadline forRoom);

int tPidWaiter();  // the body of the task
