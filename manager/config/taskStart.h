// Starts the phone's tasks and creates their queues, as taskTable.h lists them.
#pragma once

#include "manager/config/taskTable.h"

void makeQueues();             // all queues; call it before any task starts
void startTasks(Batch batch);  // returns when all tasks of the batch are initialised, or five seconds each have passed
