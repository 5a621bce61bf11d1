#include "manager/config/taskStart.h"

#include <cstdio>
#include <string>

#include "core/eventLog.h"
#include "core/messages.h"
#include "platform/taskLib.h"

namespace {

// Queues are this much deeper than their rows ask for, so that a burst does not lose messages.
constexpr int SPARE_MESSAGES = 40;

// Tells the task to initialise itself and waits until it has, but not for ever: the others can work without it.
void initialise(const TaskRow& task) {
    const int ready = task.answersSystemInit ? semBCreate(0, 0) : 0;
    TaskMsgHeader message;
    msgInitHeader(&message, mtSYSINIT, 0, ready, ready);
    const int queue = getTaskMsgQId(task.number);
    const int patience = task.number == TASK_PHONE ? WAIT_FOREVER : 4;
    if (msgQSend(queue, &message, sizeof message, patience, MSG_PRI_URGENT) != 0)
        logMsgQSendFailure(message, queue);
    else if (ready != 0 && semTake(ready, 5 * sysClkRateGet()) != 0)
        logEventf(3, 0, "%s does not answer its start", task.name);
    if (ready != 0)
        semDelete(ready);
}

}  // namespace

void makeQueues() {
    for (const TaskRow& task : phoneTasks())
        if (task.entry)
            setTaskMsgQId(task.number, msgQCreate(task.queueMessages + SPARE_MESSAGES, task.messageBytes, 0));
}

void startTasks(Batch batch) {
    for (const TaskRow& task : phoneTasks()) {
        if (!task.entry || task.batch != batch)
            continue;
        if (taskSpawn(task.name, task.priority, 0, 0, task.entry) == -1)
            logEventf(3, 0, "Cannot start %s", task.name);
        else
            initialise(task);
    }
}

void printMissingTasks() {
    std::string names;
    for (const TaskRow& task : phoneTasks())
        if (!task.entry)
            names += std::string(" ") + task.name;
    if (!names.empty())
        std::printf("Tasks that are not part of this phone yet, and get no messages:%s\n", names.c_str());
}
