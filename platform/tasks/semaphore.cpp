#include <algorithm>
#include <cstdlib>
#include <deque>
#include <optional>
#include <utility>

#include "platform/console/console.h"
#include "platform/lifetime/neverDestroyed.h"
#include "platform/tasks/task.h"
#include "platform/tasks/taskLib.h"

namespace {

std::atomic<std::chrono::seconds> waitReportPeriod{0s};

class Semaphore {
public:
    virtual ~Semaphore() = default;
    virtual int take(const Deadline& deadline) = 0;
    virtual int give() = 0;
    virtual int flush() = 0;
    virtual int close() = 0;

    int id = 0;
};

HandleTable<Semaphore>& semaphoreTable() {
    // Never destroyed: tasks still run at exit.
    static NeverDestroyed<HandleTable<Semaphore>> table(HandleKind::semaphore);
    return *table;
}

// semGive hands the semaphore directly to a waiting task. Otherwise a loop that gives and takes it again could starve
// that task.
class BinarySemaphore : public Semaphore {
public:
    BinarySemaphore(bool full, bool byPriority) : m_isLock(full), m_byPriority(byPriority), m_full(full) {}

    int take(const Deadline& deadline) override {
        if (endedByRequest())
            return failWith(S_taskLib_STOP_REQUESTED);
        {
            std::lock_guard lock(m_mutex);
            if (m_full || m_closed || deadline.passed())
                return tryTake();
        }
        Waiter self;
        std::optional<StoppableWait> stoppable;
        if (!m_isLock)
            stoppable.emplace(m_mutex, self.woken);
        std::lock_guard lock(m_mutex);
        return m_full || m_closed ? tryTake() : waitAs(self, deadline);
    }

    int give() override {
        std::lock_guard lock(m_mutex);
        if (!grantToNext())
            m_full = true;
        return 0;
    }

    int flush() override {
        std::lock_guard lock(m_mutex);
        while (grantToNext()) {
        }
        return 0;
    }

    int close() override {
        semaphoreTable().remove(id);
        std::lock_guard lock(m_mutex);
        m_closed = true;
        for (Waiter* waiter : m_waiters)
            waiter->woken.notifyOne();
        return 0;
    }

private:
    struct Waiter {
        const Task* task = currentTask();
        int priority = task ? task->priority.load() : LOWEST_PRIORITY;
        Condition woken;
        bool granted = false;
    };

    // Telling a task to stop does not end its wait for a lock.
    bool endedByRequest(const Task* task = currentTask()) const { return !m_isLock && task && task->stopRequested(); }

    int tryTake() {
        if (m_closed)
            return failWith(S_objLib_OBJ_ID_ERROR);
        return std::exchange(m_full, false) ? 0 : failWith(S_objLib_OBJ_TIMEOUT);
    }

    // A task that has been told to stop may still be in the list. It must not take the event from another task.
    bool grantToNext() {
        const auto next = std::ranges::find_if(m_waiters, [this](Waiter* w) { return !endedByRequest(w->task); });
        if (next == m_waiters.end())
            return false;
        (*next)->granted = true;
        (*next)->woken.notifyOne();
        m_waiters.erase(next);
        return true;
    }

    int waitAs(Waiter& self, const Deadline& deadline) {
        const auto goesAfter = [&](const Waiter* other) { return m_byPriority && other->priority > self.priority; };
        m_waiters.insert(std::ranges::find_if(m_waiters, goesAfter), &self);
        while (!self.granted && !m_closed && !deadline.passed() && !endedByRequest())
            waitAndReport(self, deadline);
        if (self.granted)
            return 0;
        std::erase(m_waiters, &self);
        if (m_closed)
            return failWith(S_objLib_OBJ_ID_ERROR);
        return failWith(endedByRequest() ? S_taskLib_STOP_REQUESTED : S_objLib_OBJ_TIMEOUT);
    }

    void waitAndReport(Waiter& self, const Deadline& deadline) {
        const std::chrono::seconds period = waitReportPeriod;
        if (!deadline.isNever() || period <= 0s) {
            self.woken.wait(m_mutex, deadline);
            return;
        }
        const Deadline report = Deadline::in(period);
        self.woken.wait(m_mutex, report);
        if (self.granted || !report.passed())
            return;
        m_mutex.unlock();  // so that a slow console does not delay semGive
        printLine("Thread %d is waiting on semaphore %d for another %d seconds", taskIdSelf(), id,
                  static_cast<int>(period.count()));
        m_mutex.lock();
    }

    const bool m_isLock;
    const bool m_byPriority;
    Mutex m_mutex;
    std::deque<Waiter*> m_waiters;  // in the order in which they get the semaphore
    bool m_full;
    bool m_closed = false;
};

class MutexSemaphore : public Semaphore {
public:
    int take(const Deadline& deadline) override {
        if (m_closed && !m_mutex.heldByCaller())
            return failWith(S_objLib_OBJ_ID_ERROR);
        const int error = m_mutex.lockUntil(deadline);
        if (error)
            return failWith(S_objLib_OBJ_TIMEOUT);
        if (!m_closed)
            return 0;
        release();
        return failWith(S_objLib_OBJ_ID_ERROR);
    }

    int give() override {
        if (!m_mutex.heldByCaller())
            return failWith(S_objLib_OBJ_UNAVAILABLE);
        release();
        return 0;
    }

    int flush() override { return failWith(S_objLib_OBJ_UNAVAILABLE); }

    // Another task that holds the mutex must still be able to give it. The waiting tasks fail only after that.
    int close() override {
        if (m_closed.exchange(true))
            return failWith(S_objLib_OBJ_ID_ERROR);
        m_mutex.tryLock();
        while (m_mutex.heldByCaller())
            release();
        return 0;
    }

private:
    // The id of a deleted mutex stays valid until its holder has given it.
    void release() {
        const bool last = m_mutex.depth() == 1;
        m_mutex.unlock();
        if (last && m_closed)
            semaphoreTable().remove(id);
    }

    RecursiveMutex m_mutex;
    std::atomic<bool> m_closed{false};
};

RecursiveMutex& globalLock() {
    static NeverDestroyed<RecursiveMutex> lock;
    return *lock;
}

int add(std::shared_ptr<Semaphore> semaphore) {
    const int id = semaphoreTable().insert(semaphore);
    if (id < 0) {
        printLine("Out of semaphores");
        std::abort();  // no caller can continue without its lock
    }
    semaphore->id = id;
    return id;
}

}  // namespace

int semBCreate(int options, int initiallyFull) {
    return add(std::make_shared<BinarySemaphore>(initiallyFull != SEM_EMPTY, (options & SEM_Q_PRIORITY) != 0));
}

int semMCreate(int) {
    return add(std::make_shared<MutexSemaphore>());
}

int semTake(int id, Deadline deadline) {
    const auto semaphore = semaphoreTable().find(id);
    return semaphore ? semaphore->take(deadline) : failWith(S_objLib_OBJ_ID_ERROR);
}

int semGive(int id) {
    const auto semaphore = semaphoreTable().find(id);
    return semaphore ? semaphore->give() : failWith(S_objLib_OBJ_ID_ERROR);
}

int semFlush(int id) {
    const auto semaphore = semaphoreTable().find(id);
    return semaphore ? semaphore->flush() : failWith(S_objLib_OBJ_ID_ERROR);
}

int semDelete(int id) {
    const auto semaphore = semaphoreTable().find(id);
    return semaphore ? semaphore->close() : failWith(S_objLib_OBJ_ID_ERROR);
}

int taskLock() {
    return globalLock().lock() == 0 ? 0 : failWith(S_objLib_OBJ_UNAVAILABLE);
}

int taskUnlock() {
    return globalLock().unlock() == 0 ? 0 : failWith(S_objLib_OBJ_UNAVAILABLE);
}

void kitSetWaitReportPeriod(std::chrono::seconds period) {
    waitReportPeriod = period;
}
