// The task "PIDWaiter", which waits for the phone's child processes so that none stays behind as a zombie.
#pragma once

#include <sys/types.h>

// Hands a child to the task, waiting at most so many ticks for room in its queue. 0 or -1.
int PidWaiter_addPid(pid_t child, int ticks);

int tPidWaiter();
