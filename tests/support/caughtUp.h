// Lets a test wait until a task has dealt with all messages that were sent to it before.
#pragma once

#include "core/messages/sendToTask.h"
#include "core/messages/to/everyTask.h"
#include "core/messages/waitForQueuedMessages.h"

// False after 30 seconds, or at once if there is no such task.
inline bool waitForQueuedMessages(int task) {
    return waitForQueuedMessages(task, 30s);
}
