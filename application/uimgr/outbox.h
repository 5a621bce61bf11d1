// Keys and news of the focus on their way to the applications.
//
// An application may be slower than the user's fingers, and its queue is short. What it cannot take yet waits here, in
// order, and keeps no other application waiting.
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

    // False for a task that this phone does not have.
    bool post(int task, const TaskMessage& message);
    // So much waits for the task that it must be hanging: more keys would only be stale when it comes back.
    bool isOverrun(int task) const;

    void deliver();                                    // as much as the tasks have room for
    std::optional<Clock::time_point> nextTry() const;  // nothing: all is delivered

private:
    struct Waiting {
        TaskMessage message;
        KeyPress key = causingKeyPress;
        Clock::time_point since = Clock::now();
    };
    struct Backlog {
        std::deque<Waiting> messages;
        Clock::time_point lastProgress = Clock::now();
    };

    static bool trySend(const Waiting& waiting, int queue);

    std::map<int, Backlog> m_backlogs;  // by task; none is empty
};
