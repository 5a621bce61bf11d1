// A task that changes a widget again and again while the widget is shown.
//
// The widget owns it. Whoever stops or deletes it waits for nothing, even under the display lock: the task ends by
// itself and does not touch the widget any more.
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "platform/tasks/deadline.h"

class AnimationTask {
    struct State;

public:
    // What the task may do.
    class Run {
    public:
        // Changes the widget under the display lock; false, and nothing happens, once the animation was stopped.
        bool change(const std::function<void()>& change) const;
        bool wait(Deadline deadline) const;  // false as soon as it was stopped

    private:
        friend class AnimationTask;
        explicit Run(std::shared_ptr<State> state) : m_state(std::move(state)) {}
        bool goesOn() const;
        std::shared_ptr<State> m_state;
    };

    ~AnimationTask() { stop(); }

    // The body must not touch the widget but in change(), and begins when the task of the run before has ended. Answers
    // as taskSpawn does.
    int start(const std::string& name, int priority, std::function<void(const Run&)> body);
    void stop();
    bool isRunning() const;

private:
    std::shared_ptr<State> m_state;  // both under the display lock
    int m_lastTask = 0;
};
