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
