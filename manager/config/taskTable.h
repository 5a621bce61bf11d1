// The table of the phone's tasks, for the start.
#pragma once

#include <span>

#include "core/messages/taskNumbers.h"

// When a task starts.
enum class Batch {
    BeforeNetwork,  // before network set-up begins
    AfterNetwork,   // when it has ended, with or without a network
    Last,           // when all others run
};

struct TaskRow {
    TaskNumber number;
    const char* name;
    int priority;  // 0 (most urgent) to 255
    Batch batch;
    bool isAwaited;     // the start waits until the task is initialised, five seconds at most
    int queueMessages;  // how many messages its queue must hold
    int (*entry)();     // the body of the task
};

// The tasks of one batch start in this order.
std::span<const TaskRow> phoneTasks();

// The queue of a task that other code starts.
struct QueueRow {
    TaskNumber number;
    int queueMessages;
};
std::span<const QueueRow> furtherQueues();
