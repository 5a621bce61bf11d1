#include "manager/graphics/panel/animationTask.h"

#include <utility>

#include "manager/graphics/display/displayLock.h"
#include "platform/tasks/taskLib.h"

struct AnimationTask::State {
    State() : wake(semBCreate(0, 0)) {}
    ~State() { semDelete(wake); }

    const int wake;
    bool stopped = false;  // under the display lock
};

bool AnimationTask::Run::change(const std::function<void()>& change) const {
    DisplayLock lock;
    if (m_state->stopped)
        return false;
    change();
    return true;
}

bool AnimationTask::Run::wait(Deadline deadline) const {
    semTake(m_state->wake, deadline);
    return shouldContinue();
}

bool AnimationTask::Run::shouldContinue() const {
    DisplayLock lock;
    return !m_state->stopped && !taskStopRequested();
}

int AnimationTask::start(const std::string& name, int priority, std::function<void(const Run&)> body) {
    DisplayLock lock;
    stop();
    auto state = std::make_shared<State>();
    const int task = taskSpawn(name, priority, 0, 0, [previous = m_lastTask, run = Run(state), body = std::move(body)] {
        taskJoin(previous, WAIT_FOREVER);
        if (run.shouldContinue())
            body(run);
        return 0;
    });
    if (task > 0) {
        m_state = std::move(state);
        m_lastTask = task;
    }
    return task;
}

void AnimationTask::stop() {
    DisplayLock lock;
    if (!m_state)
        return;
    m_state->stopped = true;
    semGive(m_state->wake);
    m_state.reset();
}

bool AnimationTask::isRunning() const {
    DisplayLock lock;
    return m_state != nullptr;
}
