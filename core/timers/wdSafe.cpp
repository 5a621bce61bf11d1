#include "core/timers/wdSafe.h"

#include "core/debug/dumper.h"

namespace {

int WdSem() {
    static const int lock = semMCreate(SEM_Q_PRIORITY | SEM_INVERSION_SAFE);
    return lock;
}

class TimerLockGuard {
public:
    TimerLockGuard() { semTake(WdSem(), WAIT_FOREVER); }
    ~TimerLockGuard() { semGive(WdSem()); }
    TimerLockGuard(const TimerLockGuard&) = delete;
    TimerLockGuard& operator=(const TimerLockGuard&) = delete;
};

}  // namespace

void wdLockInit() {
    WdSem();
    CDumper::registerApp("tWdSignalHandler", [](FILE* file) {
        const WdCounts counts = wdCounts();
        std::fprintf(file, "tWdSignslHandler handled %u signals so far and got %u unknown signals\n",
                     counts.routinesRun, counts.failedWaits);
    });
}

int wdCreateSafe() {
    TimerLockGuard lock;
    return wdCreate();
}

int wdStartSafe(int timer, Deadline expiry, WdRoutine routine, intptr_t argument) {
    TimerLockGuard lock;
    return wdStart(timer, expiry, routine, argument);
}

int wdCancelSafe(int timer) {
    TimerLockGuard lock;
    return wdCancel(timer);
}

int wdDeleteSafe(int timer) {
    TimerLockGuard lock;
    return wdDelete(timer);
}
