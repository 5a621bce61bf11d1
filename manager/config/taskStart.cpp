#include "manager/config/taskStart.h"

#include <utility>
#include <vector>

#include "core/log/eventLog.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/everyTask.h"
#include "platform/tasks/taskLib.h"

namespace {

// Each queue is larger than its row in the table requires, so that a burst of messages fits.
constexpr int SPARE_MESSAGES = 40;
// For sending SYSTEM_INIT to a full queue.
constexpr auto SEND_TIMEOUT = 40ms;

struct StartedTask {
    const TaskRow& row;
    int readySemaphore = 0;  // given by the task when it is initialised; 0 if startup does not wait for it
};

// Puts SYSTEM_INIT at the head of the queue before the task runs, since a task drops all messages that it reads before
// SYSTEM_INIT.
StartedTask start(const TaskRow& row) {
    StartedTask task{row, row.isAwaited ? semBCreate(0, 0) : 0};
    const TaskMessage systemInit(SYSTEM_INIT, {task.readySemaphore});
    const bool wasSent = systemInit.send(getTaskMsgQId(row.number), NO_WAIT, MSG_PRI_URGENT);
    if (taskSpawn(row.name, row.priority, 0, 0, row.entry) == -1) {
        logFailure("Cannot start %s", row.name);
        semDelete(std::exchange(task.readySemaphore, 0));
        return task;
    }
    if (!wasSent)
        sendToTask(row.number, systemInit,
                   {.urgent = true, .deadline = row.number == TASK_PHONE ? Deadline::never() : SEND_TIMEOUT});
    return task;
}

// The other tasks can work without a task that does not become ready, so the wait is limited.
void waitUntilReady(StartedTask& task) {
    constexpr auto TIMEOUT = 5s;
    if (task.readySemaphore == 0)
        return;
    if (semTake(task.readySemaphore, TIMEOUT) != 0)
        logFailure("%s does not answer its start", task.row.name);
    semDelete(std::exchange(task.readySemaphore, 0));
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
