#include "manager/graphics/panel/animationTask.h"

#include <utility>

#include "core/eventLog.h"
#include "manager/graphics/display/displayLock.h"
#include "platform/taskLib.h"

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

bool AnimationTask::Run::wait(int ticks) const {
    semTake(m_state->wake, ticks);
    DisplayLock lock;
    return !m_state->stopped && !taskStopRequested();
}

bool AnimationTask::start(const std::string& name, int priority, std::function<void(const Run&)> body) {
    DisplayLock lock;
    stop();
    auto state = std::make_shared<State>();
    const int task = taskSpawn(name, priority, 0, 0, [run = Run(state), body = std::move(body)] {
        body(run);
        return 0;
    });
    if (task <= 0) {
        logEventLevel4("Failed to start " + name + " task %i", task);
        return false;
    }
    m_state = std::move(state);
    return true;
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
