// Waits until a task has dealt with all that was sent to it before.
#pragma once

#include "core/messages/sendToTask.h"
#include "core/messages/to/everyTask.h"

inline bool caughtUp(int task, Deadline deadline = 30s) {
    const int answers = msgQCreate(1);
    const bool answered =
        sendToTask(task, GREETING, {answers}, {.forRoom = deadline}) && TaskMessage::receive(answers, deadline);
    msgQDelete(answers);
    return answered;
}
