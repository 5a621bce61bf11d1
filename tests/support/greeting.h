// Waits until a task has dealt with all that was sent to it before, with the patience of a test.
#pragma once

#include "core/messages/sendToTask.h"
#include "core/messages/to/everyTask.h"
#include "core/messages/waitUntilCaughtUp.h"

inline bool waitUntilCaughtUp(int task) {
    return waitUntilCaughtUp(task, 30s);
}
