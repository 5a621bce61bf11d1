// A message of any kind. Most code does not need the functions to send and receive it: see sendToTask.h and inbox.h.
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
    // The sender is the calling task.
    template <typename Content>
    TaskMessage(MessageKind<Content> kind, ContentOf<Content> content)
        : m_header{kind.type, kind.subType, taskIdSelf()}, m_content(std::move(content)) {}
    TaskMessage(MessageKind<> kind) : TaskMessage(kind, {}) {}

    // receive() waits for the next message. Nothing: none has come in time, the calling task must end, or there is no
    // such queue. send() returns false when the queue is full or gone, or when the calling task must end while it waits
    // for room. Neither logs that; errnoGet() has the reason.
    static std::optional<TaskMessage> receive(int queue, Deadline deadline);
    bool send(int queue, Deadline forRoom = NO_WAIT, int priority = MSG_PRI_NORMAL) const;

    const TaskMsgHeader& header() const { return m_header; }

    template <typename Content>
    bool is(MessageKind<Content> kind) const {
        return m_header.nType == kind.type && m_header.nSubType == kind.subType;
    }

    // The content of the message, if it is of this kind; otherwise nothing. A message with the numbers of this kind but
    // another content also gives nothing, and the log says so.
    template <typename Content>
    std::optional<Content> get(MessageKind<Content> kind) const {
        if (!is(kind))
            return std::nullopt;
        if (const Content* content = std::any_cast<Content>(&m_content))
            return *content;
        logWrongContent();
        return std::nullopt;
    }

    // Call it before send(), with a flag that is true. To take the message back, set the flag to false: receive() then
    // drops the message. receive() also sets the flag to false when it returns the message.
    using Pending = std::shared_ptr<std::atomic<bool>>;
    void deliverOnlyWhile(Pending pending) { m_pending = std::move(pending); }

private:
    void logWrongContent() const;

    TaskMsgHeader m_header;
    std::any m_content;
    Pending m_pending;
};

// Logs that a task has received a message that it does not know. Inbox calls this.
void logUnexpectedMsg(const TaskMsgHeader& received);
