#include "manager/config/taskStart.h"

#include <algorithm>
#include <cstdio>
#include <string>
#include <utility>
#include <vector>

#include "core/locks/bootSemaphores.h"
#include "core/log/eventLog.h"
#include "core/messages/messages.h"
#include "platform/tasks/taskLib.h"

namespace {

// Queues are this much deeper than their rows ask for, so that a burst does not lose messages.
constexpr int SPARE_MESSAGES = 40;
constexpr int TICKS_FOR_ROOM = 4;  // in a queue, for the first message

struct StartedTask {
    const TaskRow& row;
    int ready = 0;  // the semaphore that it gives once it is initialised; 0: it gives none
};

bool sendSystemInit(const StartedTask& task, int ticks) {
    TaskMsgHeader message;
    msgInitHeader(&message, mtSYSINIT, 0, task.ready, task.ready);
    const int queue = getTaskMsgQId(task.row.number);
    if (msgQSend(queue, &message, sizeof message, ticks, MSG_PRI_URGENT) == 0)
        return true;
    if (ticks != NO_WAIT)
        logMsgQSendFailure(message, queue);
    return false;
}

// mtSYSINIT is put in front before the task runs: it would else come to what already waits for it, and drop that.
StartedTask start(const TaskRow& row) {
    StartedTask task{row, row.answersSystemInit ? semBCreate(0, 0) : 0};
    const bool hadRoom = sendSystemInit(task, NO_WAIT);
    const int id = taskSpawn(row.name, row.priority, 0, 0, row.entry);
    if (id == -1) {
        logEventf(3, 0, "Cannot start %s", row.name);
        semDelete(std::exchange(task.ready, 0));
        return task;
    }
    setTaskId(row.number, id);
    if (!hadRoom)
        sendSystemInit(task, row.number == TASK_PHONE ? WAIT_FOREVER : TICKS_FOR_ROOM);
    return task;
}

// Not for ever: the others can work without it.
void waitUntilReady(StartedTask& task, uint32_t deadline) {
    if (task.ready == 0)
        return;
    const int left = static_cast<int>(deadline - tickGet());
    if (semTake(task.ready, std::max(left, NO_WAIT)) != 0)
        logEventf(3, 0, "%s does not answer its start", task.row.name);
    semDelete(std::exchange(task.ready, 0));
}

}  // namespace

void makeQueues() {
    for (const TaskRow& task : phoneTasks())
        if (task.entry)
            setTaskMsgQId(task.number, msgQCreate(task.queueMessages + SPARE_MESSAGES));
    for (const QueueRow& queue : furtherQueues())
        if (getTaskMsgQId(queue.madeFor) != 0)
            setTaskMsgQId(queue.number, msgQCreate(queue.queueMessages + SPARE_MESSAGES));
}

// All of them start before anybody is waited for, since some wait for one another.
void startTasks(Batch batch) {
    constexpr int PATIENCE_SECONDS = 5, BROWSER_SECONDS = 10;
    std::vector<StartedTask> started;
    for (const TaskRow& row : phoneTasks())
        if (row.entry && row.batch == batch)
            started.push_back(start(row));
    for (StartedTask& task : started)
        if (task.row.number == TASK_WBMONITOR)
            waitUntilReady(task, tickGet() + BROWSER_SECONDS * sysClkRateGet());
    if (batch == Batch::AfterNetwork)
        semGive(bootSemaphores.startupGate);
    const uint32_t deadline = tickGet() + PATIENCE_SECONDS * sysClkRateGet();
    for (StartedTask& task : started)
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
