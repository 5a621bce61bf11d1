/*
 * Puts every message at the end of its task's backlog and then sends what the queues take, so that
 * new and waiting messages share one path and keep their order for each task. A message leaves its
 * backlog only after its send has succeeded. Nothing here wakes up by itself: while nextTry()
 * returns a time, the caller must call deliver() again then.
 */
#include "application/uimgr/outbox.h"

#include <algorithm>
#include <utility>

#include "core/log/eventLog.h"
#include "core/messages/taskNumbers.h"
#include "core/messages/to/application.h"
#include "platform/tasks/taskLib.h"

namespace {

constexpr size_t MAX_WAITING = 500;  // enough for the longest burst that "tKeyScan" accepts, with the releases
// The rest of the queue is reserved for messages of other tasks, which are lost if it is full.
constexpr int MAX_QUEUED_KEYS = 20;
constexpr auto RETRY_INTERVAL = 10ms;
constexpr auto SLOW_RETRY_INTERVAL = 1s;  // for tasks that have accepted nothing for this long

// Holds back presses only. With 20 messages queued, a press waits, and so does everything behind
// it in its backlog, even a release.
bool hasRoomFor(const TaskMessage& message, int queue) {
    const int type = message.header().nType;
    return (type != KEY_PRESSED.type && type != TOUCH_PRESSED.type) || msgQNumMsgs(queue) < MAX_QUEUED_KEYS;
}

}  // namespace

bool Outbox::post(int task, const TaskMessage& message) {
    if (getTaskMsgQId(task) == 0)
        return false;
    std::deque<Waiting>& waiting = m_backlogs[task].messages;
    waiting.push_back({message});
    // Equality logs once as the backlog grows past the limit. The message is kept all the same, so
    // callers must ask isOverrun() before they post keys.
    if (waiting.size() == MAX_WAITING)
        logWarning("Task %d takes no messages: keys for it are ignored", task);
    deliver();
    return true;
}

bool Outbox::isOverrun(int task) const {
    const auto backlog = m_backlogs.find(task);
    return backlog != m_backlogs.end() && backlog->second.messages.size() >= MAX_WAITING;
}

bool Outbox::trySend(const Waiting& waiting, int queue) {
    if (!hasRoomFor(waiting.message, queue))
        return false;
    // The message goes out under the key press that caused it, not the one being handled now.
    const KeyPress ownKey = std::exchange(causingKeyPress, waiting.cause.withoutQueueTime(waiting.since));
    const bool isSent = waiting.message.send(queue);
    causingKeyPress = ownKey;
    return isSent;
}

void Outbox::deliver() {
    for (auto& [task, backlog] : m_backlogs) {
        while (!backlog.messages.empty() && trySend(backlog.messages.front(), getTaskMsgQId(task))) {
            backlog.messages.pop_front();
            backlog.lastProgress = Clock::now();
        }
    }
    std::erase_if(m_backlogs, [](const auto& entry) { return entry.second.messages.empty(); });
}

std::optional<Outbox::Clock::time_point> Outbox::nextTry() const {
    if (m_backlogs.empty())
        return std::nullopt;
    const Clock::time_point now = Clock::now();
    const auto isMoving = [&](const auto& entry) { return now - entry.second.lastProgress < SLOW_RETRY_INTERVAL; };
    // One backlog that moved within the last second keeps the 10 ms pace for all.
    return now + (std::ranges::any_of(m_backlogs, isMoving) ? RETRY_INTERVAL : SLOW_RETRY_INTERVAL);
}
