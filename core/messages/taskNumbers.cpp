#include "core/messages/taskNumbers.h"

#include <array>
#include <atomic>

namespace {
std::array<std::atomic<int>, TASK_NUMBER_MAX + 1> queues{}, tasks{};

bool inTable(int taskNumber) {
    return taskNumber >= 1 && taskNumber <= TASK_NUMBER_MAX;
}
}  // namespace

int getTaskMsgQId(int taskNumber) {
    return inTable(taskNumber) ? queues[taskNumber].load() : 0;
}

void setTaskMsgQId(int taskNumber, int queue) {
    if (inTable(taskNumber))
        queues[taskNumber] = queue;
}

int getTaskId(int taskNumber) {
    return inTable(taskNumber) ? tasks[taskNumber].load() : 0;
}

void setTaskId(int taskNumber, int task) {
    if (inTable(taskNumber))
        tasks[taskNumber] = task;
}
