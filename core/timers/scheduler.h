// A timer queue for a task that must not block between two steps of its work. Tests give it their own clock.
#pragma once

#include <chrono>
#include <functional>
#include <optional>
#include <vector>

#include "platform/tasks/mutex.h"

// Only post() is thread-safe: call the rest in one thread or under one lock. Steps run in runDueSteps().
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

        void start(Clock::duration time, Step step);  // runs the step after this time; replaces an earlier start
        void cancel() { m_due.reset(); }
        bool isRunning() const { return m_due.has_value(); }  // until the step runs

    private:
        friend class Scheduler;

        Scheduler& m_scheduler;
        std::optional<Clock::time_point> m_due;
        Step m_step;
    };

    // Calls `changed`, in any thread, when a step may be due earlier than the last result of nextDue().
    Scheduler(std::function<Clock::time_point()> now, std::function<void()> changed);

    Clock::time_point now() const { return m_now(); }
    // Thread-safe. Calls `changed`; the next runDueSteps() runs the step.
    void post(Step step);

    void runDueSteps();                                // runs the posted steps, and those of expired timers
    std::optional<Clock::time_point> nextDue() const;  // when the next timer expires; std::nullopt if none is running
    void cancelAll();                                  // discards all steps

private:
    Timer* earliest() const;
    std::vector<Step> takePosted();

    const std::function<Clock::time_point()> m_now;
    const std::function<void()> m_changed;
    std::vector<Timer*> m_timers;
    Mutex m_postMutex;
    std::vector<Step> m_posted;
};
