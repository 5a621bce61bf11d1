// Blocks until another task has handled all messages that were sent to it before this call. The caller must hold no
// lock, and the other task must never wait for the caller: they would deadlock until the deadline.
#pragma once

#include "platform/tasks/taskLib.h"

// `task` is a TaskNumber. Returns false on timeout, if there is no such task, or if the caller has been told to stop.
bool waitForQueuedMessages(int task, Deadline deadline);
