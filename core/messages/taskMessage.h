// A message of any kind, as it waits in a queue.
#pragma once

#include <algorithm>
#include <any>
#include <atomic>
#include <cstring>
#include <memory>
#include <optional>
#include <string>
#include <utility>

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"
#include "platform/tasks/taskLib.h"

class TaskMessage {
public:
    // From the calling task.
    template <typename Content>
    TaskMessage(MessageKind<Content> kind, ContentOf<Content> content)
        : m_header{kind.type, kind.subType, taskIdSelf()}, m_content(std::move(content)) {}
    TaskMessage(MessageKind<> kind) : TaskMessage(kind, {}) {}

    template <typename Message>
    TaskMessage(Message message, int type, int subType, int argument0 = 0) {
        msgInitHeader(&message, type, subType, argument0);
        *this = TaskMessage(std::string(reinterpret_cast<const char*>(&message), sizeof message));
    }

    // Nothing, and false, when the call of the task layer fails; errnoGet() says why. Neither is logged.
    static std::optional<TaskMessage> receive(int queue, Deadline deadline);
    bool send(int queue, Deadline forRoom = NO_WAIT, int priority = MSG_PRI_NORMAL) const;

    const TaskMsgHeader& header() const { return m_header; }

    template <typename Content>
    bool is(MessageKind<Content> kind) const {
        return m_header.nType == kind.type && m_header.nSubType == kind.subType;
    }
    bool is(int type, int subType) const { return is(MessageKind<>{type, subType}); }

    // Nothing for a message of another kind. One with the kind's numbers but another struct is refused and logged.
    template <typename Content>
    std::optional<Content> get(MessageKind<Content> kind) const {
        if (!is(kind))
            return std::nullopt;
        if (const Content* content = std::any_cast<Content>(&m_content))
            return *content;
        if constexpr (requires(Content old) { old.header.nArg0; })
            return as<Content>();
        logWrongContent();
        return std::nullopt;
    }

    template <typename Content>
    bool carries() const {
        return std::any_cast<Content>(&m_content) != nullptr;
    }

    template <typename Message>
    Message as() const {
        Message message;
        if (const Message* content = std::any_cast<Message>(&m_content))
            message = *content;
        m_bytes.copy(reinterpret_cast<char*>(&message), sizeof message);
        std::memcpy(static_cast<void*>(&message), &m_header, sizeof m_header);
        return message;
    }

    // Lets the sender take it back: it is received only if the flag is still set, and that clears the flag.
    using Pending = std::shared_ptr<std::atomic<bool>>;
    void deliverOnlyWhile(Pending pending) { m_pending = std::move(pending); }

private:
    explicit TaskMessage(std::string bytes) : m_bytes(std::move(bytes)) {
        m_bytes.copy(reinterpret_cast<char*>(&m_header), sizeof m_header);
    }
    void logWrongContent() const;

    TaskMsgHeader m_header;
    std::any m_content;
    Pending m_pending;
    std::string m_bytes;
};

template <typename... Messages>
inline constexpr size_t longestOf = std::max({sizeof(TaskMsgHeader), sizeof(Messages)...});
