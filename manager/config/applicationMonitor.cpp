#include "manager/config/applicationMonitor.h"

#include <algorithm>

#include "core/eventLog.h"
#include "core/sendToTask.h"
#include "manager/config/taskTable.h"

namespace {

constexpr int SECONDS_BETWEEN_GREETINGS = 30;

const char* nameOfQueue(int queue) {
    for (const TaskRow& task : phoneTasks())
        if (getTaskMsgQId(task.number) == queue)
            return task.name;
    return "?";
}

void greetAll(ApplicationMonitor& monitor, int ownQueue) {
    for (const TaskRow& task : phoneTasks()) {
        const int queue = getTaskMsgQId(task.number);
        if (queue == 0 || queue == ownQueue)
            continue;
        TaskMsgHeader greeting;
        msgInitHeader(&greeting, mtGREETING, 0, ownQueue);
        // A full queue is no answer either.
        msgQSend(queue, &greeting, sizeof greeting, NO_WAIT, MSG_PRI_NORMAL);
        monitor.greeted(queue);
    }
}

}  // namespace

void ApplicationMonitor::greeted(int queue) {
    ++m_watched[queue].unanswered;
}

void ApplicationMonitor::answered(int queue) {
    if (const auto task = m_watched.find(queue); task != m_watched.end())
        task->second.unanswered = 0;
}

std::vector<int> ApplicationMonitor::takeSilent(Clock::time_point now) {
    std::vector<int> silent;
    for (auto& [queue, task] : m_watched) {
        if (task.unanswered < PATIENCE || now < task.nextReport)
            continue;
        task.nextReport = now + BETWEEN_REPORTS;
        silent.push_back(queue);
    }
    return silent;
}

int tAppMon() {
    const int queue = getTaskMsgQId(TASK_APPMON);
    const uint32_t period = SECONDS_BETWEEN_GREETINGS * sysClkRateGet();
    ApplicationMonitor monitor;
    uint32_t nextRound = tickGet() + period;
    for (;;) {
        const int left = static_cast<int>(nextRound - tickGet());
        TaskMsgHeader message;
        if (msgQReceive(queue, &message, sizeof message, std::max(left, 0)) < 0 && logMsgQReceiveFailure(queue) == 0)
            return 0;
        if (message.nType == mtSHUTDOWN)
            return 0;
        if (message.nType == mtSYSINIT)
            answerSystemInit(message);
        else if (message.nType == mtGREETING)
            monitor.answered(message.nArg0);
        if (static_cast<int>(nextRound - tickGet()) > 0)
            continue;
        nextRound += period;
        for (const int silent : monitor.takeSilent(ApplicationMonitor::Clock::now()))
            logEventf(3, silent, "%s does not answer", nameOfQueue(silent));
        greetAll(monitor, queue);
    }
}
