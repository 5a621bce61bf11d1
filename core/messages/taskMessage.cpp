#include "core/messages/taskMessage.h"

#include "core/log/eventLog.h"
#include "core/log/maintenanceReport.h"
#include "core/log/taskNames.h"
#include "core/messages/keyPress.h"

namespace {

struct Posted {
    TaskMessage message;
    KeyPress key;
    KeyPress::Clock::time_point time = KeyPress::Clock::now();
};

}  // namespace

std::optional<TaskMessage> TaskMessage::receive(int queue, Deadline deadline) {
    for (std::any value; msgQReceive(queue, value, deadline) == 0;) {
        auto& [message, key, time] = std::any_cast<Posted&>(value);
        if (message.m_pending && !std::exchange(message.m_pending, {})->exchange(false))
            continue;
        causingKeyPress = key.withoutQueueTime(time);
        return std::move(message);
    }
    return std::nullopt;
}

bool TaskMessage::send(int queue, Deadline deadline, int priority) const {
    return msgQSend(queue, Posted{*this, causingKeyPress}, deadline, priority) == 0;
}

void TaskMessage::logWrongContent() const {
    logFailure("Msg from %s refused, it carries another struct: mt=%d, st=%d",
               task_name_or_int_level(m_header.nTaskID).c_str(), m_header.nType, m_header.nSubType);
}

void logUnexpectedMsg(const TaskMsgHeader& received) {
    logReport(REPORT_UNEXPECTED, {.level = LogLevel::warning, .subject = received});
}
