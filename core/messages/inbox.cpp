#include "core/messages/inbox.h"

#include <string>
#include <utility>

#include "core/log/eventLog.h"
#include "platform/tasks/descriptorWait.h"
#include "platform/tasks/taskLib.h"

int Inbox::serve(const Handlers& handlers) {
    for (;;) {
        const bool keepsTime = handlers.doWhatIsDue && listens(handlers);
        const Deadline due = keepsTime ? handlers.doWhatIsDue() : Deadline::never();
        const bool watches = handlers.descriptors && listens(handlers);
        if (watches)
            readDescriptors(handlers, due);
        const std::optional<TaskMessage> message = next(watches ? 0s : due);
        if (!message) {
            if (logMsgQReceiveFailure(m_queue) == 0)
                return taskStopRequested() ? 0 : -1;
        } else if (message->header().nType == mtSHUTDOWN) {
            return 0;
        } else {
            dispatch(*message, handlers);
        }
    }
}

// Reads one at most, since that may close another.
void Inbox::readDescriptors(const Handlers& handlers, const Deadline& deadline) {
    const int queue = msgQDescriptor(m_queue);
    std::vector<int> watched = handlers.descriptors();
    watched.push_back(queue);
    const bool waits = queue >= 0 && m_passedOver.empty();
    std::vector<int> readable = waitAnyReadable(watched, waits ? deadline : 0s).value_or(std::vector<int>());
    std::erase(readable, queue);
    if (!readable.empty())
        handlers.read(readable[m_reads++ % readable.size()]);
}

std::optional<TaskMessage> Inbox::next(const Deadline& deadline) {
    if (m_passedOver.empty())
        return TaskMessage::receive(m_queue, deadline);
    TaskMessage message = std::move(m_passedOver.front());
    m_passedOver.pop_front();
    return message;
}

void Inbox::dispatch(const TaskMessage& message, const Handlers& handlers) {
    TaskMsgHeader header = message.header();
    if (message.carries<SystemInitMsg>())
        header.nArg0 = message.get(SYSTEM_INIT)->ready;
    if (header.nType == mtSYSINIT) {
        if (!std::exchange(m_initialised, true) && handlers.initialise)
            handlers.initialise();
        answerSystemInit(header);
    } else if (header.nType == mtGREETING && !handlers.takesGreetings) {
        answerGreeting(header, m_queue);
    } else if (listens(handlers) && !handlers.take(message)) {
        logUnexpectedMsg(header);
    }
}

void Inbox::takeOutOfTurn(const Taker& take) {
    while (std::optional<TaskMessage> message = TaskMessage::receive(m_queue, NO_WAIT))
        if (!take(*message))
            m_passedOver.push_back(std::move(*message));
}

void Inbox::deleteQueue(const char* taskName) const {
    if (msgQDelete(m_queue) != 0)
        logEvent(("Failed to delete msg queue for " + std::string(taskName)).c_str(), 3, m_queue);
}
