// A message of any kind, as it waits in a queue.
#pragma once

#include <any>
#include <atomic>
#include <memory>
#include <optional>
#include <utility>

#include "core/messages/messageKind.h"
#include "platform/tasks/taskLib.h"

class TaskMessage {
public:
    // From the calling task.
    template <typename Content>
    TaskMessage(MessageKind<Content> kind, ContentOf<Content> content)
        : m_header{kind.type, kind.subType, taskIdSelf()}, m_content(std::move(content)) {}
    TaskMessage(MessageKind<> kind) : TaskMessage(kind, {}) {}

    // Nothing, and false, when the call of the task layer fails; errnoGet() says why. Neither is logged.
    static std::optional<TaskMessage> receive(int queue, Deadline deadline);
    bool send(int queue, Deadline forRoom = NO_WAIT, int priority = MSG_PRI_NORMAL) const;

    const TaskMsgHeader& header() const { return m_header; }

    template <typename Content>
    bool is(MessageKind<Content> kind) const {
        return m_header.nType == kind.type && m_header.nSubType == kind.subType;
    }

    // Nothing for a message of another kind. One with the kind's numbers but another struct is refused and logged.
    template <typename Content>
    std::optional<Content> get(MessageKind<Content> kind) const {
        if (!is(kind))
            return std::nullopt;
        if (const Content* content = std::any_cast<Content>(&m_content))
            return *content;
        logWrongContent();
        return std::nullopt;
    }

    // Lets the sender take it back: it is received only if the flag is still set, and that clears the flag.
    using Pending = std::shared_ptr<std::atomic<bool>>;
    void deliverOnlyWhile(Pending pending) { m_pending = std::move(pending); }

private:
    void logWrongContent() const;

    TaskMsgHeader m_header;
    std::any m_content;
    Pending m_pending;
};

// For a message that the receiving task has no handler for; an Inbox sees to it.
void logUnexpectedMsg(const TaskMsgHeader& received);
