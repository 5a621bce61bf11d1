// Collects what one task must do later, so that the task never sleeps between two steps. Tests give it their own clock.
#pragma once

#include <chrono>
#include <functional>
#include <optional>
#include <vector>

#include "platform/tasks/mutex.h"

// The owner calls everything but post(), always in the same thread or under the same lock. Steps run when the owner
// calls runDueSteps().
class Scheduler {
public:
    using Clock = std::chrono::steady_clock;
    using Step = std::function<void()>;

    class Timer {
    public:
        explicit Timer(Scheduler& scheduler);
        ~Timer();
        Timer(const Timer&) = delete;
        Timer& operator=(const Timer&) = delete;

        void start(Clock::duration time, Step step);  // runs the step after this time. Replaces an earlier start
        void cancel() { m_due.reset(); }
        bool isRunning() const { return m_due.has_value(); }  // a step is still to come

    private:
        friend class Scheduler;

        Scheduler& m_scheduler;
        std::optional<Clock::time_point> m_due;
        Step m_step;
    };

    // The scheduler calls `changed` when something may be due earlier than nextDue() has told. This may happen in any
    // task.
    Scheduler(std::function<Clock::time_point()> now, std::function<void()> changed);

    Clock::time_point now() const { return m_now(); }
    // Any task may call. The scheduler calls `changed`, and the next runDueSteps() runs the step.
    void post(Step step);

    void runDueSteps();                                // runs the posted steps, and those whose time has come
    std::optional<Clock::time_point> nextDue() const;  // when the next timer is due; none: no timer runs
    void cancelAll();                                  // forgets all steps

private:
    Timer* earliest() const;
    std::vector<Step> takePosted();

    const std::function<Clock::time_point()> m_now;
    const std::function<void()> m_changed;
    std::vector<Timer*> m_timers;
    Mutex m_postMutex;
    std::vector<Step> m_posted;
};
