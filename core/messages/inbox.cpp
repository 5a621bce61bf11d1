#include "core/messages/inbox.h"

#include <string>
#include <utility>

#include "core/log/eventLog.h"
#include "platform/tasks/taskLib.h"

int Inbox::serve(const Handlers& handlers) {
    for (;;) {
        const bool keepsTime = handlers.doWhatIsDue && listens(handlers);
        const std::optional<TaskMessage> message = next(keepsTime ? handlers.doWhatIsDue() : Deadline::never());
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
