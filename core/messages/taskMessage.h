// A message of any kind. Most code sends and receives messages through sendToTask.h and inbox.h.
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
    // Records the calling task as the sender.
    template <typename Content>
    TaskMessage(MessageKind<Content> kind, ContentOf<Content> content)
        : m_header{kind.type, kind.subType, taskIdSelf()}, m_content(std::move(content)) {}
    TaskMessage(MessageKind<> kind) : TaskMessage(kind, {}) {}

    // Waits for the next message. Returns std::nullopt on timeout, if the calling task has been told to stop, or if the
    // queue does not exist.
    static std::optional<TaskMessage> receive(int queue, Deadline deadline);
    // While the queue is full, blocks until the deadline. Returns false if the queue is still full or does not exist,
    // or if the calling task has been told to stop. Neither receive() nor send() logs a failure; errnoGet() returns the
    // reason.
    bool send(int queue, Deadline deadline = NO_WAIT, int priority = MSG_PRI_NORMAL) const;

    const TaskMsgHeader& header() const { return m_header; }

    template <typename Content>
    bool is(MessageKind<Content> kind) const {
        return m_header.nType == kind.type && m_header.nSubType == kind.subType;
    }

    // Returns the content, or std::nullopt if the message is of another kind. Logs a message that has the numbers of
    // this kind but content of another type.
    template <typename Content>
    std::optional<Content> get(MessageKind<Content> kind) const {
        if (!is(kind))
            return std::nullopt;
        if (const Content* content = std::any_cast<Content>(&m_content))
            return *content;
        logWrongContent();
        return std::nullopt;
    }

    // Makes the message revocable. Call before send(), with a flag that is true. If the flag has been set to false,
    // receive() drops the message. Otherwise receive() sets it to false when it returns the message.
    using Pending = std::shared_ptr<std::atomic<bool>>;
    void deliverOnlyWhile(Pending pending) { m_pending = std::move(pending); }

private:
    void logWrongContent() const;

    TaskMsgHeader m_header;
    std::any m_content;
    Pending m_pending;
};

// Logs that a task has received an unknown message. Inbox calls this.
void logUnexpectedMsg(const TaskMsgHeader& received);
