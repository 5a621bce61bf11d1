// Lets a test wait until a task has handled all messages that were sent to it before.
#pragma once

#include "core/messages/sendToTask.h"
#include "core/messages/to/everyTask.h"
#include "core/messages/waitForQueuedMessages.h"

// Returns false after 30 seconds, or immediately if there is no such task.
inline bool waitForQueuedMessages(int task) {
    return waitForQueuedMessages(task, 30s);
}
