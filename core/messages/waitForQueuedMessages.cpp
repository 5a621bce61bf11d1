#include "core/messages/waitForQueuedMessages.h"

#include "core/messages/sendToTask.h"
#include "core/messages/to/everyTask.h"

bool waitForQueuedMessages(int task, Deadline deadline) {
    const int answers = msgQCreate(1);
    const bool answered =
        sendToTask(task, WATCHDOG_PING, {answers}, {.deadline = deadline}) && TaskMessage::receive(answers, deadline);
    msgQDelete(answers);
    return answered;
}
