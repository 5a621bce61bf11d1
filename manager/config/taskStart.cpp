#include "manager/config/taskStart.h"

#include <utility>
#include <vector>

#include "core/log/eventLog.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/everyTask.h"
#include "platform/tasks/taskLib.h"

namespace {

// Queues are larger than their rows ask for by this number, so that a burst does not lose messages.
constexpr int SPARE_MESSAGES = 40;
// How long to wait for space in a full queue for SYSTEM_INIT.
constexpr auto TIME_FOR_ROOM = 40ms;

struct StartedTask {
    const TaskRow& row;
    int ready = 0;  // the semaphore that the task gives once it is initialised; 0 if startup does not wait for the task
};

// SYSTEM_INIT is put at the head of the queue before the task runs. Otherwise the task would first read, and drop, the
// messages that are already in the queue.
StartedTask start(const TaskRow& row) {
    StartedTask task{row, row.isAwaited ? semBCreate(0, 0) : 0};
    const TaskMessage systemInit(SYSTEM_INIT, {task.ready});
    const bool wasSent = systemInit.send(getTaskMsgQId(row.number), NO_WAIT, MSG_PRI_URGENT);
    if (taskSpawn(row.name, row.priority, 0, 0, row.entry) == -1) {
        logFailure("Cannot start %s", row.name);
        semDelete(std::exchange(task.ready, 0));
        return task;
    }
    if (!wasSent)
        sendToTask(row.number, systemInit,
                   {.urgent = true, .forRoom = row.number == TASK_PHONE ? Deadline::never() : TIME_FOR_ROOM});
    return task;
}

// The wait is limited, because the other tasks can work without this one.
void waitUntilReady(StartedTask& task) {
    constexpr auto TIMEOUT = 5s;
    if (task.ready == 0)
        return;
    if (semTake(task.ready, TIMEOUT) != 0)
        logFailure("%s does not answer its start", task.row.name);
    semDelete(std::exchange(task.ready, 0));
}

}  // namespace

void makeQueues() {
    for (const TaskRow& task : phoneTasks())
        setTaskMsgQId(task.number, msgQCreate(task.queueMessages + SPARE_MESSAGES));
    for (const QueueRow& queue : furtherQueues())
        setTaskMsgQId(queue.number, msgQCreate(queue.queueMessages + SPARE_MESSAGES));
}

// Starts all tasks before it waits for any, since some of them wait for each other.
void startTasks(Batch batch) {
    std::vector<StartedTask> started;
    for (const TaskRow& row : phoneTasks())
        if (row.batch == batch)
            started.push_back(start(row));
    for (StartedTask& task : started)
        waitUntilReady(task);
}
