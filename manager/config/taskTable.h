// The phone's tasks: what boot needs to know to start them.
#pragma once

#include <span>

#include "core/messages/taskNumbers.h"

enum class Batch {
    BeforeNetwork,
    AfterNetwork,
    Last,  // once all others run
};

struct TaskRow {
    TaskNumber number;
    const char* name;
    int priority;  // 0 (most urgent) to 255
    Batch batch;
    bool answersSystemInit;  // by giving the semaphore that SYSTEM_INIT carries
    int queueMessages;
    int (*entry)();
};

// In the order in which the tasks start.
std::span<const TaskRow> phoneTasks();

// A queue that boot makes for a task which it does not start itself, or for no task at all.
struct QueueRow {
    TaskNumber number;
    int queueMessages;
};
std::span<const QueueRow> furtherQueues();
