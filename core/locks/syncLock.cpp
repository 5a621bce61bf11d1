#include "core/locks/syncLock.h"

#include <cstdio>
#include <cstring>

CSyncLock::CSyncLock() {
    if (m_mutex.creationError())
        std::printf("CSyncLock: Fatal Error: Unable to initialize CSyncLock\n");
}

void CSyncLock::Lock() {
    if (const int error = m_mutex.lock())
        std::printf("CSyncLock: Unable to get LOCK: err: %d, %s\n", error, std::strerror(error));
}

void CSyncLock::Unlock() {
    if (const int error = m_mutex.unlock())
        std::printf("CSyncLock: Unable to UNLOCK: err: %d, %s\n", error, std::strerror(error));
}
