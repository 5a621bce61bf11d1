#include <unistd.h>

#include <map>
#include <thread>

#include "platform/taskLib.h"
#include "platform/tasks/handleTable.h"
#include "platform/tasks/task.h"

namespace {

using Clock = Deadline::Clock;

constexpr int TICKS_PER_SECOND = 100;
const Clock::time_point startOfClock = Clock::now();

// All armed timers in the order of their ends, and the one thread that runs their routines.
class TimerQueue {
public:
    struct Armed {
        int timer;
        WdRoutine routine;
        intptr_t argument;
    };
    using Place = std::multimap<Clock::time_point, Armed>::iterator;

    struct Timer {
        bool armed = false;
        Place place;
    };

    TimerQueue() {
        std::thread([this] { run(); }).detach();
    }

    int create() { return m_timers.insert(std::make_shared<Timer>()); }

    bool start(int id, int ticks, WdRoutine routine, intptr_t argument) {
        std::lock_guard lock(m_mutex);
        const auto timer = m_timers.find(id);
        if (!timer)
            return false;
        disarm(*timer);
        const auto end = Clock::now() + std::chrono::nanoseconds(std::chrono::seconds(1)) * ticks / TICKS_PER_SECOND;
        timer->place = m_armed.insert({end, Armed{id, routine, argument}});
        timer->armed = true;
        if (timer->place == m_armed.begin())
            m_changed.notifyOne();
        return true;
    }

    bool cancel(int id) {
        std::lock_guard lock(m_mutex);
        const auto timer = m_timers.find(id);
        if (timer)
            disarm(*timer);
        return timer != nullptr;
    }

    bool remove(int id) {
        std::lock_guard lock(m_mutex);
        const auto timer = m_timers.remove(id);
        if (timer)
            disarm(*timer);
        return timer != nullptr;
    }

    uint32_t routinesRun() const { return m_routinesRun; }

private:
    void disarm(Timer& timer) {
        if (timer.armed)
            m_armed.erase(timer.place);
        timer.armed = false;
    }

    void run() {
        pthread_setname_np(pthread_self(), "tTimer");
        scheduleThread(gettid(), 0);
        for (;;) {
            const Armed due = waitForNext();
            due.routine(due.argument);
            ++m_routinesRun;
        }
    }

    Armed waitForNext() {
        std::lock_guard lock(m_mutex);
        for (;;) {
            if (m_armed.empty()) {
                m_changed.wait(m_mutex, Deadline::never());
                continue;
            }
            const auto first = m_armed.begin();
            const auto left = first->first - Clock::now();
            if (left > Clock::duration::zero()) {
                m_changed.wait(m_mutex, Deadline::in(left));
                continue;
            }
            const Armed due = first->second;
            disarm(*m_timers.find(due.timer));
            return due;
        }
    }

    Mutex m_mutex;
    Condition m_changed;
    std::multimap<Clock::time_point, Armed> m_armed;
    HandleTable<Timer> m_timers{HandleKind::timer};
    std::atomic<uint32_t> m_routinesRun{0};
};

TimerQueue& timers() {
    static auto& queue = *new TimerQueue;  // outlives every task
    return queue;
}

int answer(bool found) {
    return found ? 0 : failWith(S_objLib_OBJ_ID_ERROR);
}

}  // namespace

int sysClkRateGet() {
    return TICKS_PER_SECOND;
}

uint32_t tickGet() {
    const auto elapsed = std::chrono::duration_cast<std::chrono::milliseconds>(Clock::now() - startOfClock);
    return static_cast<uint32_t>(elapsed.count() * TICKS_PER_SECOND / 1000);
}

int wdCreate() {
    const int id = timers().create();
    return id < 0 ? failWith(S_objLib_OBJ_UNAVAILABLE) : id;
}

int wdStart(int timer, int ticks, WdRoutine routine, intptr_t argument) {
    if (ticks < 0 || !routine)
        return failWith(S_objLib_OBJ_UNAVAILABLE);
    return answer(timers().start(timer, ticks, routine, argument));
}

int wdCancel(int timer) {
    return answer(timers().cancel(timer));
}

int wdDelete(int timer) {
    return answer(timers().remove(timer));
}

uint32_t wdRoutinesRun() {
    return timers().routinesRun();
}
