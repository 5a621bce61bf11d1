#include "core/offered/locks/syncLock.h"

#include <cstring>

#include "platform/console/console.h"

CSyncLock::CSyncLock() {
    if (m_mutex.creationError())
        printLine("CSyncLock: Fatal Error: Unable to initialize CSyncLock");
}

void CSyncLock::Lock() {
    if (const int error = m_mutex.lock())
        printLine("CSyncLock: Unable to get LOCK: err: %d, %s", error, std::strerror(error));
}

void CSyncLock::Unlock() {
    if (const int error = m_mutex.unlock())
        printLine("CSyncLock: Unable to UNLOCK: err: %d, %s", error, std::strerror(error));
}
