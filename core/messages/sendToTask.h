// Posts a message to a task and goes on at once.
#pragma once

#include <type_traits>

#include "core/messages/taskMessage.h"
#include "core/messages/taskNumbers.h"
#include "platform/tasks/taskLib.h"

// How a message enters the queue, if not at the back and only if there is room.
struct Delivery {
    bool urgent = false;         // in front of all that waits
    Deadline forRoom = NO_WAIT;  // only for a sender that nobody waits for, and that holds no lock
};

// False when the queue is full or gone, which is logged.
bool sendToQueue(int queue, const TaskMessage& message, const Delivery& delivery = {});
// A task that this phone does not have gets nothing, without a word.
bool sendToTask(int task, const TaskMessage& message, const Delivery& delivery = {});

template <typename Content>
requires(!std::is_same_v<Content, NoContent>) bool sendToQueue(int queue, MessageKind<Content> kind,
                                                               ContentOf<Content> content,
                                                               const Delivery& delivery = {}) {
    return sendToQueue(queue, TaskMessage(kind, std::move(content)), delivery);
}

template <typename Content>
requires(!std::is_same_v<Content, NoContent>) bool sendToTask(int task, MessageKind<Content> kind,
                                                              ContentOf<Content> content,
                                                              const Delivery& delivery = {}) {
    return sendToTask(task, TaskMessage(kind, std::move(content)), delivery);
}

// Fills the header and sends. False when the queue is full, which is logged.
template <typename Message>
requires(sizeof(Message) >= sizeof(TaskMsgHeader)) bool sendToQueue(int queue, Message message, int type, int subType,
                                                                    int argument0 = 0, int argument1 = 0) {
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
requires(sizeof(Message) >= sizeof(TaskMsgHeader)) bool sendToTask(int taskNumber, const Message& message, int type,
                                                                   int subType, int argument0 = 0, int argument1 = 0) {
    const int queue = getTaskMsgQId(taskNumber);
    return queue != 0 && sendToQueue(queue, message, type, subType, argument0, argument1);
}

// A message that is nothing but its header.
inline bool sendToTask(int taskNumber, int type, int subType) {
    return sendToTask(taskNumber, TaskMsgHeader{}, type, subType);
}
