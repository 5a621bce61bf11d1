// Sends a message to a task asynchronously.
//
//     sendToTask(TASK_PHONE, KEY_PRESSED, {.keyCode = key});
#pragma once

#include <type_traits>

#include "core/messages/taskMessage.h"
#include "core/messages/taskNumbers.h"
#include "platform/tasks/taskLib.h"

// By default, a message is added to the end of the queue, and dropped if the queue is full.
struct Delivery {
    bool urgent = false;  // inserted at the front of the queue
    // While the queue is full, blocks until this deadline. A blocked caller must hold no lock, and no other task may
    // wait for it.
    Deadline deadline = NO_WAIT;
};

// Returns false if the message was not sent, for example because the queue is full. This is logged.
bool sendToQueue(int queue, const TaskMessage& message, const Delivery& delivery = {});
// `task` is a TaskNumber. Also returns false, without logging, if the task has no queue: it has not started yet, or
// does not exist on this phone.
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
