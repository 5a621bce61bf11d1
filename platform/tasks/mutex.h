// Locks with priority inheritance: the holder has at least the priority of each waiting thread.
#pragma once

#include <pthread.h>

#include <atomic>
#include <climits>
#include <cstdint>

#include "platform/tasks/deadline.h"

// A non-recursive mutex, to be held only for a few instructions. Use it with std::lock_guard or std::unique_lock.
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

// A condition variable for Mutex.
class Condition {
public:
    Condition() = default;
    Condition(const Condition&) = delete;
    Condition& operator=(const Condition&) = delete;

    // Unlocks the mutex while it waits. Spurious wakeups are possible, so the caller must check its condition again.
    // Returns 0, ETIMEDOUT at the deadline, or another errno value.
    int wait(Mutex& held, const Deadline& deadline);
    // Call after a change made under the mutex, which need not be locked any more.
    void notifyOne() { wake(1); }
    void notifyAll() { wake(INT_MAX); }

private:
    void wake(int threads);

    std::atomic<uint32_t> m_notices{0};
    std::atomic<int> m_waiting{0};
};

// Like std::recursive_timed_mutex, but its functions return 0 or an errno value.
class RecursiveMutex {
public:
    RecursiveMutex();
    ~RecursiveMutex() { pthread_mutex_destroy(&m_mutex); }
    RecursiveMutex(const RecursiveMutex&) = delete;
    RecursiveMutex& operator=(const RecursiveMutex&) = delete;

    int lock();
    int tryLock();                            // EBUSY if another thread holds the lock
    int lockUntil(const Deadline& deadline);  // ETIMEDOUT at the deadline
    int unlock();                             // EPERM if the calling thread does not hold the lock

    bool heldByCaller() const;
    int depth() const { return m_depth; }                  // how often it is locked; only its holder may call this
    int creationError() const { return m_creationError; }  // 0 if the lock can be used

private:
    int entered(int error);

    pthread_mutex_t m_mutex;
    std::atomic<uint32_t> m_holder{0};
    int m_depth = 0;
    int m_creationError;
};
