// A recursive lock with priority inheritance for data that several tasks share. Failures are printed, never thrown.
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

// Holds a CSyncLock for the length of a scope.
class CSyncLockGuard {
public:
    explicit CSyncLockGuard(CSyncLock& lock) : m_lock(lock) { m_lock.Lock(); }
    ~CSyncLockGuard() { m_lock.Unlock(); }
    CSyncLockGuard(const CSyncLockGuard&) = delete;
    CSyncLockGuard& operator=(const CSyncLockGuard&) = delete;

private:
    CSyncLock& m_lock;
};
