// Sends a message to a task, and does not wait until the task has dealt with it.
//
//     sendToTask(TASK_PHONE, KEY_PRESSED, {.keyCode = key});
#pragma once

#include <type_traits>

#include "core/messages/taskMessage.h"
#include "core/messages/taskNumbers.h"
#include "platform/tasks/taskLib.h"

// By default a message goes to the end of the queue, and is lost when the queue is full.
struct Delivery {
    bool urgent = false;  // goes before all waiting messages
    // Until when the sender waits for room. Meanwhile it must hold no lock, and no other task may wait for it.
    Deadline forRoom = NO_WAIT;
};

// False: the message was not sent, for example because the queue is full. The log says so.
bool sendToQueue(int queue, const TaskMessage& message, const Delivery& delivery = {});
// `task` is a TaskNumber. The result is also false, and nothing is logged, if the task has no queue: it does not run in
// this phone, or not yet.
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
