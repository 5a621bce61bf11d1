// A one-shot timer that sends a message to a task. Any task may use it.
//
//     m_timer.start(5s, TASK_PHONE, DIAL_TIMEOUT);
//
// Once it is cancelled, started anew or destroyed, its message is not received, even if it is in the queue already. A
// full queue only makes the message late.
#pragma once

#include "core/messages/taskMessage.h"
#include "core/messages/taskNumbers.h"

class MessageTimer {
public:
    MessageTimer() : m_timer(wdCreate()) {}
    ~MessageTimer();
    MessageTimer(const MessageTimer&) = delete;
    MessageTimer& operator=(const MessageTimer&) = delete;

    void start(Deadline end, int task, TaskMessage message);
    template <typename Content>
    void start(Deadline end, int task, MessageKind<Content> kind, ContentOf<Content> content) {
        start(end, task, TaskMessage(kind, std::move(content)));
    }
    void cancel();
    bool isRunning() const;  // true until the message is received

private:
    const int m_timer;
};
