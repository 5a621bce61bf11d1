#include "core/messages/waitUntilCaughtUp.h"

#include "core/messages/sendToTask.h"
#include "core/messages/to/everyTask.h"

bool waitUntilCaughtUp(int task, Deadline deadline) {
    const int answers = msgQCreate(1);
    const bool answered =
        sendToTask(task, GREETING, {answers}, {.forRoom = deadline}) && TaskMessage::receive(answers, deadline);
    msgQDelete(answers);
    return answered;
}
