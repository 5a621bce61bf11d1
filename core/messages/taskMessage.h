// Any message, as bytes that can wait and be read as the struct that its type calls for.
#pragma once

#include <algorithm>
#include <cstddef>
#include <cstring>
#include <optional>
#include <type_traits>
#include <vector>

#include "core/messages/messages.h"

class TaskMessage {
public:
    static constexpr size_t LONGEST = 4096;

    // One that is to be sent; the header is filled.
    template <typename Message>
    TaskMessage(Message message, int type, int subType, int argument0 = 0) : m_bytes(sizeof message) {
        static_assert(std::is_trivially_copyable_v<Message> && sizeof message <= LONGEST);
        msgInitHeader(&message, type, subType, argument0);
        std::memcpy(m_bytes.data(), &message, sizeof message);
    }

    // Nothing, and false, when the call of the task layer fails.
    static std::optional<TaskMessage> receive(int queue, int ticks);
    bool send(int queue) const;  // without waiting for room

    TaskMsgHeader header() const { return as<TaskMsgHeader>(); }
    bool is(int type, int subType) const { return header().nType == type && header().nSubType == subType; }

    // What the sender left out is as in a new message.
    template <typename Message>
    Message as() const {
        static_assert(std::is_trivially_copyable_v<Message> && sizeof(Message) <= LONGEST);
        Message message;
        std::copy_n(m_bytes.begin(), std::min(m_bytes.size(), sizeof message), reinterpret_cast<std::byte*>(&message));
        return message;
    }

private:
    TaskMessage(const std::byte* bytes, size_t length) : m_bytes(bytes, bytes + length) {}

    std::vector<std::byte> m_bytes;
};

// The length of a queue that takes these messages, and bare headers.
template <typename... Messages>
inline constexpr size_t longestOf = std::max({sizeof(TaskMsgHeader), sizeof(Messages)...});
