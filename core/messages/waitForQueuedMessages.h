// Waits until another task has dealt with all messages that were sent to it before this call. The caller must hold no
// lock, and the other task must never wait for the caller: both would wait until the deadline.
#pragma once

#include "platform/tasks/taskLib.h"

// `task` is a TaskNumber. False: the deadline came first, the calling task must end, or the phone has no such task.
bool waitForQueuedMessages(int task, Deadline deadline);
