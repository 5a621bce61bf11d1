#include "core/messages/inbox.h"

#include <utility>

#include "core/log/eventLog.h"
#include "core/log/maintenanceReport.h"
#include "core/messages/keyPress.h"
#include "core/messages/sendToTask.h"
#include "platform/tasks/descriptorWait.h"
#include "platform/tasks/taskLib.h"

namespace {

int queueHasFailed(int queue) {
    logReport(REPORT_RECEIVE_FAILED, {.level = LogLevel::failure, .errorCode = errnoGet(), .queue = queue});
    return -1;
}

}  // namespace

int Inbox::serve(const Handlers& handlers) {
    for (;;) {
        const bool keepsTime = handlers.runTimers && listens(handlers);
        const Deadline due = keepsTime ? handlers.runTimers() : Deadline::never();
        const bool watches = handlers.descriptors && listens(handlers);
        if (watches)
            readDescriptors(handlers, due);
        const std::optional<TaskMessage> message = next(watches ? 0s : due);
        if (!message && errnoGet() != S_objLib_OBJ_TIMEOUT)
            return taskStopRequested() ? 0 : queueHasFailed(m_queue);
        if (!message)
            causingKeyPress = {};  // what is due now was not caused by a key press
        if (message && message->is(SHUTDOWN))
            return 0;
        if (message)
            dispatch(*message, handlers);
    }
}

// Reads only one descriptor per call, since reading it may close another one.
void Inbox::readDescriptors(const Handlers& handlers, const Deadline& deadline) {
    const int queue = msgQDescriptor(m_queue);
    std::vector<int> watched = handlers.descriptors();
    watched.push_back(queue);
    const bool waits = queue >= 0 && m_deferred.empty();
    std::vector<int> readable = waitAnyReadable(watched, waits ? deadline : 0s).value_or(std::vector<int>());
    std::erase(readable, queue);
    if (!readable.empty())
        handlers.read(readable[m_reads++ % readable.size()]);
}

std::optional<TaskMessage> Inbox::next(const Deadline& deadline) {
    if (m_deferred.empty())
        return TaskMessage::receive(m_queue, deadline);
    TaskMessage message = std::move(m_deferred.front());
    m_deferred.pop_front();
    return message;
}

void Inbox::dispatch(const TaskMessage& message, const Handlers& handlers) {
    if (const auto start = message.get(SYSTEM_INIT)) {
        if (!std::exchange(m_initialised, true) && handlers.initialise)
            handlers.initialise();
        if (start->ready != 0)
            semGive(start->ready);
    } else if (const auto ping = message.get(WATCHDOG_PING); ping && !handlers.handlesPings) {
        sendToQueue(ping->queue, WATCHDOG_PING, {m_queue});
    } else if (listens(handlers) && !handlers.handle(message)) {
        logUnexpectedMsg(message.header());
    }
}

void Inbox::dispatchPending(const Handler& handle) {
    while (std::optional<TaskMessage> message = TaskMessage::receive(m_queue, NO_WAIT))
        if (!handle(*message))
            m_deferred.push_back(std::move(*message));
}

void Inbox::deleteQueue(const char* taskName) const {
    if (msgQDelete(m_queue) != 0)
        logFailure("Failed to delete msg queue for %s", taskName);
}
