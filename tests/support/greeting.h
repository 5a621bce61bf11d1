// Waits until a task has dealt with all that was sent to it before, with the patience of a test.
#pragma once

#include "core/messages/caughtUp.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/everyTask.h"

inline bool caughtUp(int task) {
    return caughtUp(task, 30s);
}
