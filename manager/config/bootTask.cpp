#include "manager/config/bootTask.h"

#include <cstdio>
#include <filesystem>

#include "core/eventLog.h"
#include "core/log/CBlackBox.h"
#include "core/messages.h"
#include "manager/config/taskTable.h"
#include "manager/data/CDataMgr.h"
#include "platform/phonePath.h"
#include "platform/taskLib.h"

namespace {

// Queues are this much deeper than their rows ask for, so that a burst does not lose messages.
constexpr int SPARE_MESSAGES = 40;

void makeFolders() {
    for (const char* folder : {"/VelorDir/customerdata/lang", "/VelorDir/customerdata/certs", "/VelorDir/nvdata/etc",
                               "/VelorDir/application/LogFiles", "/run", "/tmp/logs"}) {
        std::error_code error;
        std::filesystem::create_directories(phonePath(folder), error);
        if (error)
            logEventf(3, 0, "Cannot make %s: %s", folder, error.message().c_str());
    }
}

void makeQueues() {
    for (const TaskRow& task : phoneTasks())
        if (task.entry)
            setTaskMsgQId(task.number, msgQCreate(task.queueMessages + SPARE_MESSAGES, task.messageBytes, 0));
}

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

}  // namespace

int tBoot() {
    makeFolders();
    CBlackBox::getInstance();
    CDataMgr::getInstance()->loadDefaults();
    makeQueues();
    startTasks(Batch::First);
    startTasks(Batch::Second);
    std::printf("The phone has started\n");
    return 0;
}
