/*
 * Holds a single watcher and calls it under the mutex that also guards its replacement, so that
 * watchBoard() has to wait until a running call has ended.
 */
#include "platform/simulator/boardWatcher.h"

#include <mutex>

#include "platform/lifetime/neverDestroyed.h"
#include "platform/tasks/mutex.h"

namespace {

struct Watching {
    Mutex mutex;
    std::function<void()> watcher;
};

Watching& watching() {
    static NeverDestroyed<Watching> state;
    return *state;
}

}  // namespace

void watchBoard(std::function<void()> watcher) {
    std::lock_guard lock(watching().mutex);
    watching().watcher = std::move(watcher);
}

void notifyBoardWatcher() {
    std::lock_guard lock(watching().mutex);
    if (watching().watcher)
        watching().watcher();
}
