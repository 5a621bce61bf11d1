// The table of the tasks that start with the phone.
#pragma once

#include <span>

#include "core/messages/taskNumbers.h"

// When a task starts.
enum class Batch {
    BeforeNetwork,  // before network setup starts
    AfterNetwork,   // after network setup, whether or not it has succeeded
    Last,           // when all other tasks run
};

struct TaskRow {
    TaskNumber number;
    const char* name;
    int priority;  // from 0 (highest) to 255
    Batch batch;
    bool isAwaited;     // startup waits until the task is initialised, at most five seconds
    int queueMessages;  // the number of messages that its queue must hold
    int (*entry)();     // the entry point of the task
};

// The tasks of a batch start in this order.
std::span<const TaskRow> phoneTasks();

// The queue of a task that other code starts.
struct QueueRow {
    TaskNumber number;
    int queueMessages;
};
std::span<const QueueRow> furtherQueues();
