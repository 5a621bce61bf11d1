// The phone's locks. They have priority inheritance: the holder runs at least as urgently as each waiting thread.
#pragma once

#include <pthread.h>

#include <atomic>
#include <climits>
#include <cstdint>

#include "platform/tasks/deadline.h"

// A plain lock, to be held for a few instructions at a time. A thread that holds it must not lock it again. Use it with
// std::lock_guard or std::unique_lock.
class Mutex {
public:
    Mutex();
    ~Mutex() { pthread_mutex_destroy(&m_mutex); }
    Mutex(const Mutex&) = delete;
    Mutex& operator=(const Mutex&) = delete;

    void lock() { pthread_mutex_lock(&m_mutex); }
    void unlock() { pthread_mutex_unlock(&m_mutex); }

private:
    pthread_mutex_t m_mutex;
};

// Lets a thread wait for a change under a Mutex.
class Condition {
public:
    Condition() = default;
    Condition(const Condition&) = delete;
    Condition& operator=(const Condition&) = delete;

    // Unlocks the mutex while it waits, and locks it again before it returns. It may return without a reason, so the
    // caller must check again what it waits for. Answers 0, ETIMEDOUT at the deadline, or the system's error code.
    int wait(Mutex& held, const Deadline& deadline);
    // Call these after a change that was made under the mutex. The mutex need not be held any more.
    void notifyOne() { wake(1); }
    void notifyAll() { wake(INT_MAX); }

private:
    void wake(int threads);

    std::atomic<uint32_t> m_notices{0};
    std::atomic<int> m_waiting{0};
};

// A lock that its holder may take again. It is free after as many unlocks as locks.
class RecursiveMutex {
public:
    RecursiveMutex();
    ~RecursiveMutex() { pthread_mutex_destroy(&m_mutex); }
    RecursiveMutex(const RecursiveMutex&) = delete;
    RecursiveMutex& operator=(const RecursiveMutex&) = delete;

    // Each answers 0 or the system's error code.
    int lock();
    int tryLock();                            // EBUSY: another thread holds the lock
    int lockUntil(const Deadline& deadline);  // ETIMEDOUT: another thread has held the lock until the deadline
    int unlock();                             // EPERM: the calling thread does not hold the lock

    bool heldByCaller() const;
    int depth() const { return m_depth; }  // how often its holder has locked it; only its holder may ask
    int creationError() const { return m_creationError; }  // 0: the lock can be used

private:
    int entered(int error);

    pthread_mutex_t m_mutex;
    std::atomic<uint32_t> m_holder{0};
    int m_depth = 0;
    int m_creationError;
};
