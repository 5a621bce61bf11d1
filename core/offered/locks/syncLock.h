// A lock for data that several tasks share. A task that holds it may take it again. Errors, such as Unlock() by a task
// that does not hold the lock, are printed on the console.
#pragma once

#include "platform/tasks/mutex.h"

class CSyncLock {
public:
    CSyncLock();
    void Lock();
    void Unlock();

private:
    RecursiveMutex m_mutex;
};

// Holds a CSyncLock until the end of its scope.
class CSyncLockGuard {
public:
    explicit CSyncLockGuard(CSyncLock& lock) : m_lock(lock) { m_lock.Lock(); }
    ~CSyncLockGuard() { m_lock.Unlock(); }
    CSyncLockGuard(const CSyncLockGuard&) = delete;
    CSyncLockGuard& operator=(const CSyncLockGuard&) = delete;

private:
    CSyncLock& m_lock;
};
