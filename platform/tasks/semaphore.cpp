#include <cstdio>

#include "platform/taskLib.h"
#include "platform/tasks/task.h"

namespace {

std::atomic<int> waitReportTicks{0};

class Semaphore {
public:
    virtual ~Semaphore() = default;
    virtual int take(int ticks) = 0;
    virtual int give() = 0;
    virtual int flush() = 0;
    virtual bool close() = 0;  // whether its id can go at once

    int id = 0;
};

HandleTable<Semaphore>& semaphoreTable() {
    static auto& table = *new HandleTable<Semaphore>(HandleKind::semaphore);  // outlives every task
    return table;
}

// A give hands over to a task that waits: a loop that gives and takes again cannot starve it.
class BinarySemaphore : public Semaphore {
public:
    explicit BinarySemaphore(bool full) : m_isLock(full), m_full(full) {}

    int take(int ticks) override {
        if (!m_isLock && taskStopRequested())
            return failWith(S_taskLib_STOP_REQUESTED);
        {
            std::lock_guard lock(m_mutex);
            if (m_closed)
                return failWith(S_objLib_OBJ_ID_ERROR);
            if (m_full) {
                m_full = false;
                return 0;
            }
            if (ticks == NO_WAIT)
                return failWith(S_objLib_OBJ_TIMEOUT);
            ++m_waiting;
        }
        return m_isLock ? waitForLock(ticks) : waitForEvent(ticks);
    }

    int give() override {
        std::lock_guard lock(m_mutex);
        if (m_waiting > m_granted) {
            ++m_granted;
            m_given.notifyOne();
        } else {
            m_full = true;
        }
        return 0;
    }

    int flush() override {
        std::lock_guard lock(m_mutex);
        m_granted = m_waiting;
        m_given.notifyAll();
        return 0;
    }

    bool close() override {
        std::lock_guard lock(m_mutex);
        m_closed = true;
        m_given.notifyAll();
        return true;
    }

private:
    int waitForLock(int ticks) {
        std::lock_guard lock(m_mutex);
        const Deadline deadline = Deadline::afterTicks(ticks);
        while (!awaitedNow() && !deadline.passed())
            waitAndReport(deadline, [this](const Deadline& end) { m_given.wait(m_mutex, end); });
        return leave();
    }

    int waitForEvent(int ticks) {
        StoppableWait wait(m_mutex, m_given);
        std::lock_guard lock(m_mutex);
        const Deadline deadline = Deadline::afterTicks(ticks);
        while (!awaitedNow() && !deadline.passed() && !taskStopRequested())
            waitAndReport(deadline, [&](const Deadline& end) { wait.until(end, [this] { return awaitedNow(); }); });
        return leave();
    }

    bool awaitedNow() const { return m_granted > 0 || m_closed; }

    template <typename Wait>
    void waitAndReport(const Deadline& deadline, Wait wait) {
        const int reportTicks = waitReportTicks;
        if (!deadline.isNever() || reportTicks <= 0)
            return wait(deadline);
        const Deadline report = Deadline::afterTicks(reportTicks);
        wait(report);
        if (awaitedNow() || !report.passed())
            return;
        m_mutex.unlock();  // a slow console holds up nobody who gives
        std::printf("Thread %d is waiting on semaphore %d for another %d ticks\n", taskIdSelf(), id, reportTicks);
        m_mutex.lock();
    }

    int leave() {
        --m_waiting;
        if (m_granted > 0) {
            --m_granted;
            return 0;
        }
        if (m_closed)
            return failWith(S_objLib_OBJ_ID_ERROR);
        return m_isLock ? failWith(S_objLib_OBJ_TIMEOUT) : failWait();
    }

    const bool m_isLock;
    Mutex m_mutex;
    Condition m_given;
    bool m_full;
    bool m_closed = false;
    int m_waiting = 0;
    int m_granted = 0;  // of those who wait, how many may go on
};

class MutexSemaphore : public Semaphore {
public:
    int take(int ticks) override {
        if (m_closed && !m_mutex.heldByCaller())
            return failWith(S_objLib_OBJ_ID_ERROR);
        const int error = ticks == NO_WAIT ? m_mutex.tryLock() : m_mutex.lockUntil(Deadline::afterTicks(ticks));
        if (error)
            return failWith(S_objLib_OBJ_TIMEOUT);
        if (!m_closed)
            return 0;
        m_mutex.unlock();
        return failWith(S_objLib_OBJ_ID_ERROR);
    }

    int give() override {
        if (!m_mutex.heldByCaller())
            return failWith(S_objLib_OBJ_UNAVAILABLE);
        const bool last = m_mutex.depth() == 1;
        m_mutex.unlock();
        if (last && m_closed)
            semaphoreTable().remove(id);
        return 0;
    }

    int flush() override { return failWith(S_objLib_OBJ_UNAVAILABLE); }

    // Another holder must still be able to give it, so that those who wait for it get to see that it is gone.
    bool close() override {
        m_closed = true;
        if (m_mutex.tryLock() != 0)
            return false;
        while (m_mutex.heldByCaller())
            m_mutex.unlock();
        return true;
    }

private:
    RecursiveMutex m_mutex;
    std::atomic<bool> m_closed{false};
};

RecursiveMutex& switchLock() {
    static auto& lock = *new RecursiveMutex;
    return lock;
}

int add(std::shared_ptr<Semaphore> semaphore) {
    const int id = semaphoreTable().insert(semaphore);
    if (id < 0) {
        std::printf("Out of semaphores\n");
        std::abort();  // no caller is prepared to go on without its lock
    }
    semaphore->id = id;
    return id;
}

}  // namespace

int semBCreate(int, int initiallyFull) {
    return add(std::make_shared<BinarySemaphore>(initiallyFull != 0));
}

int semMCreate(int) {
    return add(std::make_shared<MutexSemaphore>());
}

int semTake(int id, int ticks) {
    const auto semaphore = semaphoreTable().find(id);
    return semaphore ? semaphore->take(ticks) : failWith(S_objLib_OBJ_ID_ERROR);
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
    if (!semaphore)
        return failWith(S_objLib_OBJ_ID_ERROR);
    if (semaphore->close())
        semaphoreTable().remove(id);
    return 0;
}

int taskLock() {
    return switchLock().lock() == 0 ? 0 : failWith(S_objLib_OBJ_UNAVAILABLE);
}

int taskUnlock() {
    return switchLock().unlock() == 0 ? 0 : failWith(S_objLib_OBJ_UNAVAILABLE);
}

void kitSetWaitReportTicks(int ticks) {
    waitReportTicks = ticks;
}
