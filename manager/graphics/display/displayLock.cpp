#include "manager/graphics/display/displayLock.h"

#include <pthread.h>

namespace {

class DisplayMutex {
public:
    DisplayMutex() {
        pthread_mutexattr_t attributes;
        pthread_mutexattr_init(&attributes);
        pthread_mutexattr_settype(&attributes, PTHREAD_MUTEX_RECURSIVE);
        pthread_mutexattr_setprotocol(&attributes, PTHREAD_PRIO_INHERIT);
        pthread_mutex_init(&m_mutex, &attributes);
        pthread_mutexattr_destroy(&attributes);
    }
    void lock() { pthread_mutex_lock(&m_mutex); }
    void unlock() { pthread_mutex_unlock(&m_mutex); }

private:
    pthread_mutex_t m_mutex;
};

// Never destroyed: tasks may still draw while the process ends.
DisplayMutex& displayMutex() {
    static DisplayMutex& mutex = *new DisplayMutex;
    return mutex;
}

thread_local int depth = 0;

}  // namespace

DisplayLock::DisplayLock() {
    displayMutex().lock();
    ++depth;
}

DisplayLock::~DisplayLock() {
    --depth;
    displayMutex().unlock();
}

bool DisplayLock::heldByCaller() {
    return depth > 0;
}
