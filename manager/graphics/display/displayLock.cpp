/*
 * Wraps one recursive mutex in a scope guard: a task may nest DisplayLocks, and others can enter
 * once its outermost one ends.
 */
#include "manager/graphics/display/displayLock.h"

#include "platform/lifetime/neverDestroyed.h"
#include "platform/tasks/mutex.h"

namespace {
// Never destroyed: tasks may still draw at exit.
RecursiveMutex& displayMutex() {
    static NeverDestroyed<RecursiveMutex> mutex;
    return *mutex;
}
}  // namespace

DisplayLock::DisplayLock() {
    displayMutex().lock();
}

DisplayLock::~DisplayLock() {
    displayMutex().unlock();
}

bool DisplayLock::heldByCaller() {
    return displayMutex().heldByCaller();
}
