#include "platform/tasks/mutex.h"

#include <linux/futex.h>
#include <sys/syscall.h>
#include <unistd.h>

#include <cerrno>

namespace {

// Two threads may deadlock until one of them times out. The kernel refuses the wait that closes such a cycle. The C
// library then aborts the process if the mutex is of its recursive type, and otherwise sleeps until the timeout. So
// RecursiveMutex counts its locks itself, and waits in attempts of this length.
constexpr std::chrono::milliseconds ONE_ATTEMPT{250};

int initialise(pthread_mutex_t& mutex) {
    pthread_mutexattr_t attributes;
    pthread_mutexattr_init(&attributes);
    pthread_mutexattr_setprotocol(&attributes, PTHREAD_PRIO_INHERIT);
    const int error = pthread_mutex_init(&mutex, &attributes);
    pthread_mutexattr_destroy(&attributes);
    return error;
}

// Returns a number for the calling thread, which is never 0 and never reused.
uint32_t thisThread() {
    static std::atomic<uint32_t> threads{0};
    static thread_local const uint32_t number = ++threads;
    return number;
}

int lockByTimeOfDay(pthread_mutex_t& mutex, const Deadline& deadline) {
    timespec now;
    clock_gettime(CLOCK_REALTIME, &now);
    const auto end = std::chrono::seconds(now.tv_sec) + std::chrono::nanoseconds(now.tv_nsec) + deadline.remaining();
    const auto wholeSeconds = std::chrono::duration_cast<std::chrono::seconds>(end);
    const timespec until{static_cast<time_t>(wholeSeconds.count()), static_cast<long>((end - wholeSeconds).count())};
    return pthread_mutex_timedlock(&mutex, &until);
}

int lockBefore(pthread_mutex_t& mutex, const Deadline& deadline) {
#ifndef __SANITIZE_THREAD__  // ThreadSanitizer does not support pthread_mutex_clocklock
    const timespec until = deadline.monotonicTime();
    const int error = pthread_mutex_clocklock(&mutex, CLOCK_MONOTONIC, &until);
    if (error != EINVAL)  // before Linux 5.14, priority inheritance requires CLOCK_REALTIME
        return error;
#endif
    return lockByTimeOfDay(mutex, deadline);
}

}  // namespace

Mutex::Mutex() {
    initialise(m_mutex);
}

// Uses futexes directly, since the C library's condition variable would cost another system call per message.
int Condition::wait(Mutex& held, const Deadline& deadline) {
    const timespec until = deadline.isNever() ? timespec{} : deadline.monotonicTime();
    const uint32_t seen = m_notices;  // if a notification arrives after this, the kernel does not let the thread sleep
    ++m_waiting;
    held.unlock();
    const long result = syscall(SYS_futex, &m_notices, FUTEX_WAIT_BITSET_PRIVATE, seen,
                                deadline.isNever() ? nullptr : &until, nullptr, FUTEX_BITSET_MATCH_ANY);
    const int error = result == 0 || errno == EAGAIN || errno == EINTR ? 0 : errno;
    held.lock();
    --m_waiting;
    return error;
}

void Condition::wake(int threads) {
    if (m_waiting == 0)
        return;
    ++m_notices;
    syscall(SYS_futex, &m_notices, FUTEX_WAKE_PRIVATE, threads);
}

RecursiveMutex::RecursiveMutex() : m_creationError(initialise(m_mutex)) {}

int RecursiveMutex::entered(int error) {
    if (error)
        return error;
    m_holder.store(thisThread(), std::memory_order_relaxed);
    ++m_depth;
    return 0;
}

int RecursiveMutex::lock() {
    return lockUntil(Deadline::never());
}

int RecursiveMutex::tryLock() {
    return entered(heldByCaller() ? 0 : pthread_mutex_trylock(&m_mutex));
}

int RecursiveMutex::lockUntil(const Deadline& deadline) {
#ifdef __SANITIZE_THREAD__  // ThreadSanitizer learns the lock order only from waits without a timeout
    constexpr auto DEADLOCK_TIMEOUT = 10s;
    if (!heldByCaller() && (deadline.isNever() || deadline.remaining() > DEADLOCK_TIMEOUT))
        return entered(pthread_mutex_lock(&m_mutex));
#endif
    if (tryLock() == 0)
        return 0;
    int error = ETIMEDOUT;
    while (error == ETIMEDOUT && !deadline.passed())
        error = lockBefore(m_mutex, earlier(deadline, Deadline::in(ONE_ATTEMPT)));
    return entered(error);
}

int RecursiveMutex::unlock() {
    if (!heldByCaller())
        return EPERM;
    if (--m_depth > 0)
        return 0;
    m_holder.store(0, std::memory_order_relaxed);
    return pthread_mutex_unlock(&m_mutex);
}

bool RecursiveMutex::heldByCaller() const {
    return m_holder.load(std::memory_order_relaxed) == thisThread();
}
