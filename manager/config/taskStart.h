// Makes the queues of the phone's tasks and starts them, as the task table says.
#pragma once

#include "manager/config/taskTable.h"

void makeQueues();
void startTasks(Batch batch);  // returns once all are initialised; waits five seconds at most for each
