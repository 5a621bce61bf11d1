// The task "PIDWaiter". It waits for child processes to end, so that none stays behind as a zombie. Programs that
// were started by runProgram or ChildProgram (platform/programs/) do not need it.
#pragma once

#include <sys/types.h>

#include "platform/tasks/deadline.h"

// Asks the task to wait for the end of this child process. Nothing in the phone needs that at present. If its queue is
// full, the call waits for room until the deadline. 0: asked. -1: there was no room, or `child` is no process id.
int PidWaiter_addPid(pid_t child, Deadline forRoom);

int tPidWaiter();  // the body of the task
