// A task that changes a widget again and again, until the widget calls stop() or is deleted. The widget owns it.
//
// start(), stop() and the destructor do not wait for the task, so they may be called under the display lock. After
// stop() the task ends by itself, and does not touch the widget any more.
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "platform/tasks/deadline.h"

class AnimationTask {
    struct State;

public:
    // What the body of the task works with. Both functions return false once the animation was stopped.
    class Run {
    public:
        bool change(const std::function<void()>& change) const;  // calls `change` under the display lock
        bool wait(Deadline deadline) const;                      // returns early when the animation is stopped

    private:
        friend class AnimationTask;
        explicit Run(std::shared_ptr<State> state) : m_state(std::move(state)) {}
        bool shouldContinue() const;
        std::shared_ptr<State> m_state;
    };

    ~AnimationTask() { stop(); }

    // Stops the animation of an earlier start, and starts a task that runs `body` as soon as the earlier task has
    // ended. The body may touch the widget only in Run::change. The result is the id of the task, or -1 when it could
    // not be started.
    int start(const std::string& name, int priority, std::function<void(const Run&)> body);
    void stop();
    bool isRunning() const;  // true from start() to stop(), even when `body` has returned by itself

private:
    // The display lock guards both.
    std::shared_ptr<State> m_state;  // null while no animation runs
    int m_lastTask = 0;
};
