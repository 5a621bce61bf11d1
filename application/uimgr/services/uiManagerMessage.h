// Any message of "tUIMgr" and "tStatusApp", as bytes that can wait and be read as the struct that its type calls for.
#pragma once

#include <algorithm>
#include <array>
#include <cstring>

#include "core/messages.h"
#include "platform/taskLib.h"

class UiManagerMessage {
public:
    static constexpr size_t CAPACITY = 68;

    UiManagerMessage() = default;
    template <typename Message>
    UiManagerMessage(Message message, int type, int subType, int argument0 = 0) : m_length(sizeof message) {
        static_assert(sizeof message <= CAPACITY);
        msgInitHeader(&message, type, subType, argument0);
        std::memcpy(m_bytes.data(), &message, sizeof message);
    }

    // Both are false when the call of the task layer fails.
    bool receive(int queue, int ticks) {
        const int length = msgQReceive(queue, m_bytes.data(), CAPACITY, ticks);
        m_length = std::max(length, 0);
        return length >= 0;
    }
    bool send(int queue) const { return msgQSend(queue, m_bytes.data(), m_length, NO_WAIT, MSG_PRI_NORMAL) == 0; }

    TaskMsgHeader header() const { return as<TaskMsgHeader>(); }

    // What the sender left out is as in a new message.
    template <typename Message>
    Message as() const {
        static_assert(sizeof(Message) <= CAPACITY);
        Message message;
        std::memcpy(static_cast<void*>(&message), m_bytes.data(), std::min(m_length, sizeof message));
        return message;
    }

private:
    std::array<std::byte, CAPACITY> m_bytes{};
    size_t m_length = 0;
};
