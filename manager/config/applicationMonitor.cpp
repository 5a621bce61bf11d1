#include "manager/config/applicationMonitor.h"

#include "core/log/eventLog.h"
#include "core/messages/inbox.h"
#include "manager/config/taskTable.h"

namespace {

constexpr std::chrono::seconds GREETING_INTERVAL{30};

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
        TaskMessage(GREETING, {ownQueue}).send(queue);  // if the queue is full, the greeting counts as unanswered, too
        monitor.noteGreeting(queue);
    }
}

}  // namespace

void ApplicationMonitor::noteGreeting(int queue) {
    ++m_watched[queue].unanswered;
}

void ApplicationMonitor::noteAnswer(int queue) {
    if (const auto task = m_watched.find(queue); task != m_watched.end())
        task->second.unanswered = 0;
}

std::vector<int> ApplicationMonitor::takeSilent(Clock::time_point now) {
    std::vector<int> silent;
    for (auto& [queue, task] : m_watched) {
        if (task.unanswered < SILENT_AFTER || now < task.nextReport)
            continue;
        task.nextReport = now + REPORT_INTERVAL;
        silent.push_back(queue);
    }
    return silent;
}

int tAppMon() {
    Inbox inbox(TASK_APPMON);
    ApplicationMonitor monitor;
    const auto takeAnswer = [&](const TaskMessage& message) {
        const auto answer = message.get(GREETING);
        if (answer)
            monitor.noteAnswer(answer->queue);
        return answer.has_value();
    };
    Deadline nextRound = Deadline::in(GREETING_INTERVAL);
    const auto makeRound = [&] {
        if (!nextRound.passed())
            return nextRound;
        for (const int silent : monitor.takeSilent(ApplicationMonitor::Clock::now()))
            logFailure("%s does not answer", nameOfQueue(silent));
        greetAll(monitor, inbox.queue());
        return nextRound = Deadline::in(GREETING_INTERVAL);
    };
    return inbox.serve({.take = takeAnswer, .doWhatIsDue = makeRound, .takesGreetings = true});
}
