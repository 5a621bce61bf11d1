// A one-shot timer that sends a message to a task. Thread-safe.
//
//     m_timer.start(5s, TASK_PHONE, DIAL_TIMEOUT);
//
// cancel(), a restart and the destructor also revoke a message that is already queued. A full queue only delays it.
#pragma once

#include "core/messages/taskMessage.h"
#include "core/messages/taskNumbers.h"

class MessageTimer {
public:
    MessageTimer() : m_timer(wdCreate()) {}
    ~MessageTimer();
    MessageTimer(const MessageTimer&) = delete;
    MessageTimer& operator=(const MessageTimer&) = delete;

    void start(Deadline expiry, int task, TaskMessage message);
    template <typename Content>
    void start(Deadline expiry, int task, MessageKind<Content> kind, ContentOf<Content> content) {
        start(expiry, task, TaskMessage(kind, std::move(content)));
    }
    void cancel();
    bool isRunning() const;  // true until the message is received

private:
    const int m_timer;
};
