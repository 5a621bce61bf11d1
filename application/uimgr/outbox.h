// Sends keys and focus events to the applications.
//
// An application may be slower than the user's typing, and its queue is short. Messages for which the queue has no room
// are kept here in order, without delaying those to other applications.
#pragma once

#include <chrono>
#include <deque>
#include <map>
#include <optional>

#include "core/messages/keyPress.h"
#include "core/messages/taskMessage.h"

class Outbox {
public:
    using Clock = std::chrono::steady_clock;

    bool post(int task, const TaskMessage& message);  // returns false if the task is not running
    // Returns true if hundreds of messages are waiting for the task. It probably hangs: send it no more keys, since
    // they would be outdated when it continues.
    bool isOverrun(int task) const;

    void deliver();  // sends as many of the waiting messages as the queues have room for
    std::optional<Clock::time_point> nextTry() const;  // when to call deliver() again; std::nullopt if nothing waits

private:
    struct Waiting {
        TaskMessage message;
        KeyPress cause = causingKeyPress;
        Clock::time_point since = Clock::now();
    };
    struct Backlog {
        std::deque<Waiting> messages;
        Clock::time_point lastProgress = Clock::now();  // when a message was last sent, or the backlog began
    };

    static bool trySend(const Waiting& waiting, int queue);

    std::map<int, Backlog> m_backlogs;  // by task, without empty ones
};
