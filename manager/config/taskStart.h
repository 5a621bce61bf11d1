// Starts the phone's tasks and creates their queues, as taskTable.h lists them.
#pragma once

#include "manager/config/taskTable.h"

void makeQueues();  // all queues; call it before any task starts
// Starts the tasks of the batch. Waits until those with `isAwaited` are initialised, five seconds for each at most.
void startTasks(Batch batch);
