// A recursive mutex. Errors, such as Unlock() by a task that has not locked it, are printed on the console.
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

// Locks a CSyncLock for its scope.
class CSyncLockGuard {
public:
    explicit CSyncLockGuard(CSyncLock& lock) : m_lock(lock) { m_lock.Lock(); }
    ~CSyncLockGuard() { m_lock.Unlock(); }
    CSyncLockGuard(const CSyncLockGuard&) = delete;
    CSyncLockGuard& operator=(const CSyncLockGuard&) = delete;

private:
    CSyncLock& m_lock;
};
