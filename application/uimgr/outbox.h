// Sends keys and news of the focus to the applications.
//
// An application may be slower than the user's fingers, and its queue is short. Messages for which the queue has no
// room wait here in their order. Other applications do not have to wait for them.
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

    bool post(int task, const TaskMessage& message);  // false: no such task runs
    // True when hundreds of messages wait for the task. It probably hangs: send it no more keys, which would be out of
    // date when it goes on.
    bool isOverrun(int task) const;

    void deliver();  // sends as many of the waiting messages as the tasks have room for
    std::optional<Clock::time_point> nextTry() const;  // when to call deliver() again; none: no message waits

private:
    struct Waiting {
        TaskMessage message;
        KeyPress cause = causingKeyPress;
        Clock::time_point since = Clock::now();
    };
    struct Backlog {
        std::deque<Waiting> messages;
        Clock::time_point lastProgress = Clock::now();  // the task took a message, or the backlog began
    };

    static bool trySend(const Waiting& waiting, int queue);

    std::map<int, Backlog> m_backlogs;  // by task. A task for which nothing waits has no entry.
};
