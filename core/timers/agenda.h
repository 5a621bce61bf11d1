// What one owner has to do later: all its timers and pauses, so that it never sleeps. Its clock is given, so that tests
// run hours in no time.
#pragma once

#include <chrono>
#include <functional>
#include <optional>
#include <vector>

#include "platform/tasks/mutex.h"

// All but post() belongs to the owner: his thread or his lock. The steps run there, too.
class Agenda {
public:
    using Clock = std::chrono::steady_clock;
    using Step = std::function<void()>;

    class Timer {
    public:
        explicit Timer(Agenda& agenda);
        ~Timer();
        Timer(const Timer&) = delete;
        Timer& operator=(const Timer&) = delete;

        void start(Clock::duration time, Step step);  // in place of what it was to do before
        void cancel() { m_due.reset(); }
        bool runs() const { return m_due.has_value(); }

    private:
        friend class Agenda;

        Agenda& m_agenda;
        std::optional<Clock::time_point> m_due;
        Step m_step;
    };

    // `changed` is called, by any task, when something may be due earlier than before.
    Agenda(std::function<Clock::time_point()> now, std::function<void()> changed);

    Clock::time_point now() const { return m_now(); }
    void post(Step step);  // from any task, without waiting

    void runWhatIsDue();
    std::optional<Clock::time_point> nextDue() const;
    void cancelAll();

private:
    Timer* earliest() const;
    std::vector<Step> takePosted();

    const std::function<Clock::time_point()> m_now;
    const std::function<void()> m_changed;
    std::vector<Timer*> m_timers;
    Mutex m_postMutex;
    std::vector<Step> m_posted;
};
