#include "core/timers/wdSafe.h"

#include "core/debug/CDumper.h"

namespace {

int WdSem() {
    static const int lock = semMCreate(9);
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
        std::fprintf(file, "tWdSignslHandler handled %u signals so far and got 0 unknown signals\n", wdRoutinesRun());
    });
}

int wdCreateSafe() {
    TimerLockGuard lock;
    return wdCreate();
}

int wdStartSafe(int timer, int ticks, WdRoutine routine, intptr_t argument) {
    TimerLockGuard lock;
    return wdStart(timer, ticks, routine, argument);
}

int wdCancelSafe(int timer) {
    TimerLockGuard lock;
    return wdCancel(timer);
}

int wdDeleteSafe(int timer) {
    TimerLockGuard lock;
    return wdDelete(timer);
}
