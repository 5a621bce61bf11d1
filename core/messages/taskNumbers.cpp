#include "core/messages/taskNumbers.h"

#include <array>
#include <atomic>

namespace {
std::array<std::atomic<int>, TASK_NUMBERS> queues{};

bool inTable(int taskNumber) {
    return taskNumber >= 1 && taskNumber < TASK_NUMBERS;
}
}  // namespace

int getTaskMsgQId(int taskNumber) {
    return inTable(taskNumber) ? queues[taskNumber].load() : 0;
}

void setTaskMsgQId(int taskNumber, int queue) {
    if (inTable(taskNumber))
        queues[taskNumber] = queue;
}
