#include "core/timers/messageTimer.h"

#include <map>
#include <mutex>

#include "core/messages/keyPress.h"
#include "platform/lifetime/neverDestroyed.h"
#include "platform/tasks/mutex.h"

namespace {

constexpr auto RETRY_INTERVAL = 20ms;

struct ScheduledMessage {
    Deadline expiry;  // Deadline::never() after the message has been sent
    int task;
    TaskMessage message;
    TaskMessage::Pending pending;
    KeyPress key = causingKeyPress;
};

// The timer thread looks up messages here by timer id, since the MessageTimer may already have been destroyed.
struct ScheduledMessages {
    Mutex mutex;
    std::map<int, ScheduledMessage> byTimer;

    void revoke(int timer) {
        if (const auto scheduled = byTimer.extract(timer))
            *scheduled.mapped().pending = false;
    }
};

ScheduledMessages& scheduledMessages() {
    static NeverDestroyed<ScheduledMessages> all;
    return *all;
}

void expire(intptr_t argument) {
    const int timer = static_cast<int>(argument);
    std::lock_guard lock(scheduledMessages().mutex);
    const auto found = scheduledMessages().byTimer.find(timer);
    if (found == scheduledMessages().byTimer.end() || !found->second.expiry.passed())
        return;  // the timer was cancelled or restarted at the last moment
    ScheduledMessage& scheduled = found->second;
    causingKeyPress = scheduled.key;
    if (scheduled.message.send(getTaskMsgQId(scheduled.task)))
        scheduled.expiry = Deadline::never();
    else if (errnoGet() == S_objLib_OBJ_TIMEOUT)
        wdStart(timer, RETRY_INTERVAL, expire, timer);
    else
        scheduledMessages().revoke(timer);
}

}  // namespace

MessageTimer::~MessageTimer() {
    cancel();
    wdDelete(m_timer);
}

void MessageTimer::start(Deadline expiry, int task, TaskMessage message) {
    const auto pending = std::make_shared<std::atomic<bool>>(true);
    message.deliverOnlyWhile(pending);
    std::lock_guard lock(scheduledMessages().mutex);
    scheduledMessages().revoke(m_timer);
    if (wdStart(m_timer, expiry, expire, m_timer) == 0)
        scheduledMessages().byTimer.emplace(m_timer, ScheduledMessage{expiry, task, std::move(message), pending});
}

void MessageTimer::cancel() {
    std::lock_guard lock(scheduledMessages().mutex);
    scheduledMessages().revoke(m_timer);
    wdCancel(m_timer);
}

bool MessageTimer::isRunning() const {
    std::lock_guard lock(scheduledMessages().mutex);
    const auto found = scheduledMessages().byTimer.find(m_timer);
    return found != scheduledMessages().byTimer.end() && *found->second.pending;
}
