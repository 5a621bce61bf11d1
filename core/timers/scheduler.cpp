#include "core/timers/scheduler.h"

#include <mutex>
#include <utility>

Scheduler::Timer::Timer(Scheduler& scheduler) : m_scheduler(scheduler) {
    m_scheduler.m_timers.push_back(this);
}

Scheduler::Timer::~Timer() {
    std::erase(m_scheduler.m_timers, this);
}

void Scheduler::Timer::start(Clock::duration time, Step step) {
    m_due = m_scheduler.now() + time;
    m_step = std::move(step);
    m_scheduler.m_changed();
}

Scheduler::Scheduler(std::function<Clock::time_point()> now, std::function<void()> changed)
    : m_now(std::move(now)), m_changed(std::move(changed)) {}

void Scheduler::post(Step step) {
    {
        const std::lock_guard lock(m_postMutex);
        m_posted.push_back(std::move(step));
    }
    m_changed();
}

std::vector<Scheduler::Step> Scheduler::takePosted() {
    const std::lock_guard lock(m_postMutex);
    return std::exchange(m_posted, {});
}

void Scheduler::runDueSteps() {
    for (const Step& step : takePosted())
        step();
    for (Timer* timer = earliest(); timer && *timer->m_due <= now(); timer = earliest()) {
        timer->cancel();
        const Step step = std::move(timer->m_step);  // which may restart or destroy its timer
        step();
    }
}

std::optional<Scheduler::Clock::time_point> Scheduler::nextDue() const {
    const Timer* timer = earliest();
    return timer ? timer->m_due : std::nullopt;
}

void Scheduler::cancelAll() {
    takePosted();
    for (Timer* timer : m_timers)
        timer->cancel();
}

Scheduler::Timer* Scheduler::earliest() const {
    Timer* found = nullptr;
    for (Timer* timer : m_timers)
        if (timer->isRunning() && (!found || *timer->m_due < *found->m_due))
            found = timer;
    return found;
}
