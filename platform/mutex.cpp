#include "platform/mutex.h"

#include <cerrno>

namespace {

int initialise(pthread_mutex_t& mutex, int type) {
    pthread_mutexattr_t attributes;
    pthread_mutexattr_init(&attributes);
    pthread_mutexattr_settype(&attributes, type);
    pthread_mutexattr_setprotocol(&attributes, PTHREAD_PRIO_INHERIT);
    const int error = pthread_mutex_init(&mutex, &attributes);
    pthread_mutexattr_destroy(&attributes);
    return error;
}

const void* thisThread() {
    static thread_local char mark;
    return &mark;
}

int lockByTimeOfDay(pthread_mutex_t& mutex, const Deadline& deadline) {
    timespec now;
    clock_gettime(CLOCK_REALTIME, &now);
    const auto end = std::chrono::seconds(now.tv_sec) + std::chrono::nanoseconds(now.tv_nsec) + deadline.remaining();
    const auto wholeSeconds = std::chrono::duration_cast<std::chrono::seconds>(end);
    const timespec until{static_cast<time_t>(wholeSeconds.count()), static_cast<long>((end - wholeSeconds).count())};
    return pthread_mutex_timedlock(&mutex, &until);
}

}  // namespace

Mutex::Mutex() {
    initialise(m_mutex, PTHREAD_MUTEX_NORMAL);
}

Condition::Condition() {
    pthread_condattr_t attributes;
    pthread_condattr_init(&attributes);
    pthread_condattr_setclock(&attributes, CLOCK_MONOTONIC);
    pthread_cond_init(&m_condition, &attributes);
    pthread_condattr_destroy(&attributes);
}

void Condition::wait(Mutex& held, const Deadline& deadline) {
    if (deadline.isNever()) {
        pthread_cond_wait(&m_condition, &held.m_mutex);
        return;
    }
    const timespec until = deadline.monotonicTime();
    pthread_cond_timedwait(&m_condition, &held.m_mutex, &until);
}

RecursiveMutex::RecursiveMutex() : m_creationError(initialise(m_mutex, PTHREAD_MUTEX_RECURSIVE)) {}

int RecursiveMutex::entered(int error) {
    if (error)
        return error;
    m_holder.store(thisThread(), std::memory_order_relaxed);
    ++m_depth;
    return 0;
}

int RecursiveMutex::lock() {
    return entered(pthread_mutex_lock(&m_mutex));
}

int RecursiveMutex::tryLock() {
    return entered(pthread_mutex_trylock(&m_mutex));
}

int RecursiveMutex::lockUntil(const Deadline& deadline) {
    if (deadline.isNever())
        return lock();
    if (deadline.passed())
        return tryLock();
#ifndef __SANITIZE_THREAD__  // which does not know pthread_mutex_clocklock
    const timespec until = deadline.monotonicTime();
    const int error = pthread_mutex_clocklock(&m_mutex, CLOCK_MONOTONIC, &until);
    if (error != EINVAL)  // kernels before 5.14 inherit priorities by the time of day only
        return entered(error);
#endif
    return entered(lockByTimeOfDay(m_mutex, deadline));
}

int RecursiveMutex::unlock() {
    if (!heldByCaller())
        return EPERM;
    if (--m_depth == 0)
        m_holder.store(nullptr, std::memory_order_relaxed);
    return pthread_mutex_unlock(&m_mutex);
}

bool RecursiveMutex::heldByCaller() const {
    return m_holder.load(std::memory_order_relaxed) == thisThread();
}
