#include "core/messages/taskMessage.h"

#include "platform/tasks/taskLib.h"

std::optional<TaskMessage> TaskMessage::receive(int queue, int ticks) {
    std::byte bytes[LONGEST];
    const int length = msgQReceive(queue, bytes, sizeof bytes, ticks);
    if (length < 0)
        return std::nullopt;
    return TaskMessage(bytes, length);
}

bool TaskMessage::send(int queue) const {
    return msgQSend(queue, m_bytes.data(), m_bytes.size(), NO_WAIT, MSG_PRI_NORMAL) == 0;
}
