// The locks beneath everything else. Who holds one inherits the priority of the most urgent thread that waits for it.
#pragma once

#include <pthread.h>

#include <atomic>
#include <climits>
#include <cstdint>

#include "platform/tasks/deadline.h"

// For a few instructions at a time; not recursive. Goes with std::lock_guard and std::unique_lock.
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

// Waits in the kernel by itself: after the C library's wait, giving back a mutex that inherits priorities costs a
// system call, and every message would pay for it.
class Condition {
public:
    Condition() = default;
    Condition(const Condition&) = delete;
    Condition& operator=(const Condition&) = delete;

    // May return early for no reason: the caller looks again at what it waits for. 0 or the system's error code.
    int wait(Mutex& held, const Deadline& deadline);
    // After a change that was made under the mutex; it need not be held any more.
    void notifyOne() { wake(1); }
    void notifyAll() { wake(INT_MAX); }

private:
    void wake(int threads);

    std::atomic<uint32_t> m_notices{0};
    std::atomic<int> m_waiting{0};
};

// A lock that its holder may take again. Each call answers 0 or the system's error code.
class RecursiveMutex {
public:
    RecursiveMutex();
    ~RecursiveMutex() { pthread_mutex_destroy(&m_mutex); }
    RecursiveMutex(const RecursiveMutex&) = delete;
    RecursiveMutex& operator=(const RecursiveMutex&) = delete;

    int lock();
    int tryLock();
    int lockUntil(const Deadline& deadline);
    int unlock();  // EPERM when the caller does not hold it
    bool heldByCaller() const;
    int depth() const { return m_depth; }  // only for the holder
    int creationError() const { return m_creationError; }

private:
    int entered(int error);

    pthread_mutex_t m_mutex;
    std::atomic<uint32_t> m_holder{0};
    int m_depth = 0;
    int m_creationError;
};
