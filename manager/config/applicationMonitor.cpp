/*
 * Runs the pings and the bookkeeping in one task: inbox.serve() calls both the handler of answers
 * and the timer, so the counters need no lock. Each ping raises a queue's counter and an answer
 * sets it back to 0.
 */
#include "manager/config/applicationMonitor.h"

#include "core/log/eventLog.h"
#include "core/messages/inbox.h"
#include "manager/config/taskTable.h"

namespace {

constexpr std::chrono::seconds PING_INTERVAL{30};

const char* nameOfQueue(int queue) {
    for (const TaskRow& task : phoneTasks())
        if (getTaskMsgQId(task.number) == queue)
            return task.name;
    return "?";
}

void pingAll(ApplicationMonitor& monitor, int ownQueue) {
    for (const TaskRow& task : phoneTasks()) {
        const int queue = getTaskMsgQId(task.number);
        // A queue number of 0 means that there is nothing to send to, and this task does not ping
        // itself.
        if (queue == 0 || queue == ownQueue)
            continue;
        // If the queue is full, the ping is lost and so remains unanswered.
        TaskMessage(WATCHDOG_PING, {ownQueue}).send(queue);
        monitor.recordPing(queue);
    }
}

}  // namespace

void ApplicationMonitor::recordPing(int queue) {
    ++m_watched[queue].unanswered;
}

void ApplicationMonitor::recordAnswer(int queue) {
    // Looks the queue up without creating an entry, so an answer from a queue that was never
    // pinged is ignored.
    if (const auto task = m_watched.find(queue); task != m_watched.end())
        task->second.unanswered = 0;
}

std::vector<int> ApplicationMonitor::takeSilent(Clock::time_point now) {
    std::vector<int> silent;
    for (auto& [queue, task] : m_watched) {
        // An answer resets the counter but not nextReport, so a task that falls silent again
        // within the hour is logged only when the hour is over.
        if (task.unanswered < SILENCE_THRESHOLD || now < task.nextReport)
            continue;
        task.nextReport = now + REPORT_INTERVAL;
        silent.push_back(queue);
    }
    return silent;
}

int tAppMon() {
    Inbox inbox(TASK_APPMON);
    ApplicationMonitor monitor;
    const auto handleAnswer = [&](const TaskMessage& message) {
        const auto answer = message.get(WATCHDOG_PING);
        if (answer)
            monitor.recordAnswer(answer->queue);
        return answer.has_value();
    };
    Deadline nextPing = Deadline::in(PING_INTERVAL);
    const auto pingIfDue = [&] {
        if (!nextPing.passed())
            return nextPing;
        // Comes before the new pings, so that the last ping has had a full interval to be
        // answered. A task that never answers is pinged after 30, 60 and 90 seconds and logged
        // after 120.
        for (const int silent : monitor.takeSilent(ApplicationMonitor::Clock::now()))
            logFailure("%s does not answer", nameOfQueue(silent));
        pingAll(monitor, inbox.queue());
        return nextPing = Deadline::in(PING_INTERVAL);
    };
    return inbox.serve({.handle = handleAnswer, .runTimers = pingIfDue, .handlesPings = true});
}
