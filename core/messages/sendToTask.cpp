#include "core/messages/sendToTask.h"
#include "core/log/maintenanceReport.h"

bool sendToQueue(int queue, const TaskMessage& message, const Delivery& delivery) {
    if (message.send(queue, delivery.deadline, delivery.urgent ? MSG_PRI_URGENT : MSG_PRI_NORMAL))
        return true;
    logReport(REPORT_SEND_FAILED,
              {.level = LogLevel::failure, .errorCode = errnoGet(), .queue = queue, .subject = message.header()});
    return false;
}

bool sendToTask(int task, const TaskMessage& message, const Delivery& delivery) {
    const int queue = getTaskMsgQId(task);
    return queue != 0 && sendToQueue(queue, message, delivery);
}
