// Creates the message queues of the phone's tasks, and starts the tasks, as listed in taskTable.h.
#pragma once

#include "manager/config/taskTable.h"

void makeQueues();  // call before any task starts
// Starts the tasks of the batch, and waits until those with `isAwaited` are initialised, at most five seconds for each.
void startTasks(Batch batch);
