// Posts a message to a task and goes on at once.
#pragma once

#include <type_traits>

#include "core/messages/messages.h"
#include "core/messages/taskNumbers.h"
#include "platform/tasks/taskLib.h"

// Fills the header and sends. False when the queue is full, which is logged.
template <typename Message>
bool sendToQueue(int queue, Message message, int type, int subType, int argument0 = 0, int argument1 = 0) {
    msgInitHeader(&message, type, subType, argument0, argument1);
    if (msgQSend(queue, &message, sizeof message, NO_WAIT, MSG_PRI_NORMAL) == 0)
        return true;
    if constexpr (std::is_same_v<Message, TaskMsgHeader>)
        logMsgQSendFailure(message, queue);
    else
        logMsgQSendFailure(message.header, queue);
    return false;
}

// A task that this phone does not have gets nothing, without a word.
template <typename Message>
bool sendToTask(int taskNumber, const Message& message, int type, int subType, int argument0 = 0, int argument1 = 0) {
    const int queue = getTaskMsgQId(taskNumber);
    return queue != 0 && sendToQueue(queue, message, type, subType, argument0, argument1);
}

// A message that is nothing but its header.
inline bool sendToTask(int taskNumber, int type, int subType) {
    return sendToTask(taskNumber, TaskMsgHeader{}, type, subType);
}
