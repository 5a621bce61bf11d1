// A task that repeatedly changes a widget, until the widget, which owns it, calls stop() or is deleted.
//
// start(), stop() and the destructor do not wait for the task, so they may be called under the display lock. After
// stop(), the task no longer touches the widget, and ends on its own.
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "platform/tasks/deadline.h"

class AnimationTask {
    struct State;

public:
    // Passed to `body`. Both functions return false once the animation has been stopped.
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

    // Stops the current animation, and starts a task that runs `body` as soon as the previous task has ended. `body`
    // may touch the widget only in Run::change. Returns the id of the task, or -1 if it could not be started.
    int start(const std::string& name, int priority, std::function<void(const Run&)> body);
    void stop();
    bool isRunning() const;  // true from start() to stop(), even if `body` has returned

private:
    // The display lock guards both.
    std::shared_ptr<State> m_state;  // nullptr while no animation runs
    int m_lastTask = 0;
};
