#include "manager/config/taskStart.h"

#include <algorithm>
#include <cstdio>
#include <string>
#include <vector>

#include "core/eventLog.h"
#include "core/messages.h"
#include "platform/taskLib.h"

namespace {

// Queues are this much deeper than their rows ask for, so that a burst does not lose messages.
constexpr int SPARE_MESSAGES = 40;

struct StartedTask {
    const TaskRow& row;
    int ready = 0;  // the semaphore that it gives once it is initialised; 0: it gives none
};

StartedTask start(const TaskRow& row) {
    StartedTask task{row};
    if (taskSpawn(row.name, row.priority, 0, 0, row.entry) == -1) {
        logEventf(3, 0, "Cannot start %s", row.name);
        return task;
    }
    if (row.answersSystemInit)
        task.ready = semBCreate(0, 0);
    TaskMsgHeader message;
    msgInitHeader(&message, mtSYSINIT, 0, task.ready, task.ready);
    const int queue = getTaskMsgQId(row.number);
    const int patience = row.number == TASK_PHONE ? WAIT_FOREVER : 4;
    if (msgQSend(queue, &message, sizeof message, patience, MSG_PRI_URGENT) != 0)
        logMsgQSendFailure(message, queue);
    return task;
}

// Not for ever: the others can work without it.
void waitUntilReady(const StartedTask& task, uint32_t deadline) {
    if (task.ready == 0)
        return;
    const int left = static_cast<int>(deadline - tickGet());
    if (semTake(task.ready, std::max(left, NO_WAIT)) != 0)
        logEventf(3, 0, "%s does not answer its start", task.row.name);
    semDelete(task.ready);
}

}  // namespace

void makeQueues() {
    for (const TaskRow& task : phoneTasks())
        if (task.entry)
            setTaskMsgQId(task.number, msgQCreate(task.queueMessages + SPARE_MESSAGES, task.messageBytes, 0));
}

// All of them start before anybody is waited for, since some wait for one another.
void startTasks(Batch batch) {
    constexpr int PATIENCE_SECONDS = 5;
    std::vector<StartedTask> started;
    for (const TaskRow& row : phoneTasks())
        if (row.entry && row.batch == batch)
            started.push_back(start(row));
    const uint32_t deadline = tickGet() + PATIENCE_SECONDS * sysClkRateGet();
    for (const StartedTask& task : started)
        waitUntilReady(task, deadline);
}

void printMissingTasks() {
    std::string names;
    for (const TaskRow& task : phoneTasks())
        if (!task.entry)
            names += std::string(" ") + task.name;
    if (!names.empty())
        std::printf("Tasks that are not part of this phone yet, and get no messages:%s\n", names.c_str());
}
