#include "core/timers/agenda.h"

#include <mutex>
#include <utility>

Agenda::Timer::Timer(Agenda& agenda) : m_agenda(agenda) {
    m_agenda.m_timers.push_back(this);
}

Agenda::Timer::~Timer() {
    std::erase(m_agenda.m_timers, this);
}

void Agenda::Timer::start(Clock::duration time, Step step) {
    m_due = m_agenda.now() + time;
    m_step = std::move(step);
    m_agenda.m_changed();
}

Agenda::Agenda(std::function<Clock::time_point()> now, std::function<void()> changed)
    : m_now(std::move(now)), m_changed(std::move(changed)) {}

void Agenda::post(Step step) {
    {
        const std::lock_guard lock(m_postMutex);
        m_posted.push_back(std::move(step));
    }
    m_changed();
}

std::vector<Agenda::Step> Agenda::takePosted() {
    const std::lock_guard lock(m_postMutex);
    return std::exchange(m_posted, {});
}

void Agenda::runWhatIsDue() {
    for (const Step& step : takePosted())
        step();
    for (Timer* timer = earliest(); timer && *timer->m_due <= now(); timer = earliest()) {
        timer->cancel();
        const Step step = std::move(timer->m_step);  // which may start its timer again, or destroy it
        step();
    }
}

std::optional<Agenda::Clock::time_point> Agenda::nextDue() const {
    const Timer* timer = earliest();
    return timer ? timer->m_due : std::nullopt;
}

void Agenda::cancelAll() {
    takePosted();
    for (Timer* timer : m_timers)
        timer->cancel();
}

Agenda::Timer* Agenda::earliest() const {
    Timer* found = nullptr;
    for (Timer* timer : m_timers)
        if (timer->runs() && (!found || *timer->m_due < *found->m_due))
            found = timer;
    return found;
}
