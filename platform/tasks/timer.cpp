#include <unistd.h>

#include <cerrno>
#include <map>
#include <optional>
#include <thread>

#include "platform/console/console.h"
#include "platform/lifetime/neverDestroyed.h"
#include "platform/tasks/handleTable.h"
#include "platform/tasks/task.h"
#include "platform/tasks/taskLib.h"
#include "platform/tasks/threadSanitizer.h"

namespace {

using Clock = Deadline::Clock;

constexpr int TICKS_PER_SECOND = 100;
constexpr int THREAD_PRIORITY = 1;
constexpr int QUIET_SECONDS = 5;
const Clock::time_point startupTime = Clock::now();

// All running timers in the order in which they expire, and the thread that runs their routines.
class TimerQueue {
public:
    struct Armed {
        int timer;
        WdRoutine routine;
        intptr_t argument;
    };
    using Position = std::multimap<Clock::time_point, Armed>::iterator;

    struct Timer {
        bool armed = false;
        Position position;
    };

    TimerQueue() {
        std::thread([this] { run(); }).detach();
    }

    int create() { return m_timers.insert(std::make_shared<Timer>()); }

    bool start(int id, Clock::time_point expiry, WdRoutine routine, intptr_t argument) {
        const HiddenFromThreadSanitizer hidden;
        std::lock_guard lock(m_mutex);
        const auto timer = m_timers.find(id);
        if (!timer)
            return false;
        disarm(*timer);
        timer->position = m_armed.insert({expiry, Armed{id, routine, argument}});
        timer->armed = true;
        hidden.happensBefore(timer.get());
        if (timer->position == m_armed.begin())
            m_changed.notifyOne();
        return true;
    }

    bool cancel(int id) {
        const HiddenFromThreadSanitizer hidden;
        std::lock_guard lock(m_mutex);
        const auto timer = m_timers.find(id);
        if (timer)
            disarm(*timer);
        return timer != nullptr;
    }

    bool remove(int id) {
        const HiddenFromThreadSanitizer hidden;
        std::lock_guard lock(m_mutex);
        const auto timer = m_timers.remove(id);
        if (timer)
            disarm(*timer);
        return timer != nullptr;
    }

    WdCounts counts() const { return {m_routinesRun, m_failedWaits}; }

private:
    void disarm(Timer& timer) {
        if (timer.armed)
            m_armed.erase(timer.position);
        timer.armed = false;
    }

    void run() {
        // "tWdSignalHandler", truncated to the maximum length of a thread name.
        pthread_setname_np(pthread_self(), "tWdSignalHandle");
        scheduleThread(gettid(), THREAD_PRIORITY);
        for (bool wasBusy = false;;) {
            const std::optional<Armed> due = waitForNext(Deadline::in(std::chrono::seconds(QUIET_SECONDS)));
            if (due) {
                due->routine(due->argument);
                ++m_routinesRun;
            } else if (wasBusy && m_routinesRun > 1) {
                printLine("tWdSignalHandler was not activated in the last %d seconds! (activated %u times so far)",
                          QUIET_SECONDS, m_routinesRun.load());
            }
            wasBusy = due.has_value();
        }
    }

    std::optional<Armed> waitForNext(const Deadline& deadline) {
        const HiddenFromThreadSanitizer hidden;
        std::lock_guard lock(m_mutex);
        while (!nextExpiry().passed()) {
            if (deadline.passed())
                return std::nullopt;
            const int error = m_changed.wait(m_mutex, earlier(nextExpiry(), deadline));
            if (error != 0 && error != ETIMEDOUT)
                ++m_failedWaits;
        }
        const Armed due = m_armed.begin()->second;
        const auto timer = m_timers.find(due.timer);
        hidden.happensAfter(timer.get());
        disarm(*timer);
        return due;
    }

    Deadline nextExpiry() const { return m_armed.empty() ? Deadline::never() : Deadline::at(m_armed.begin()->first); }

    Mutex m_mutex;
    Condition m_changed;
    std::multimap<Clock::time_point, Armed> m_armed;
    HandleTable<Timer> m_timers{HandleKind::timer};
    std::atomic<uint32_t> m_routinesRun{0};
    std::atomic<uint32_t> m_failedWaits{0};
};

TimerQueue& timers() {
    static NeverDestroyed<TimerQueue> queue;
    return *queue;
}

int statusOf(bool found) {
    return found ? 0 : failWith(S_objLib_OBJ_ID_ERROR);
}

}  // namespace

uint32_t tickGet() {
    const auto elapsed = std::chrono::duration_cast<std::chrono::milliseconds>(Clock::now() - startupTime);
    return static_cast<uint32_t>(elapsed.count() * TICKS_PER_SECOND / 1000);
}

int wdCreate() {
    const int id = timers().create();
    return id < 0 ? noHandle(S_memLib_NOT_ENOUGH_MEMORY) : id;
}

int wdStart(int timer, Deadline expiry, WdRoutine routine, intptr_t argument) {
    if (expiry.isNever() || !routine)
        return failWith(S_objLib_OBJ_UNAVAILABLE);
    return statusOf(timers().start(timer, expiry.time(), routine, argument));
}

int wdCancel(int timer) {
    return statusOf(timers().cancel(timer));
}

int wdDelete(int timer) {
    return statusOf(timers().remove(timer));
}

WdCounts wdCounts() {
    return timers().counts();
}
