#include "platform/offered/auxiliaryClock.h"

#include <algorithm>
#include <mutex>

#include "platform/lifetime/neverDestroyed.h"
#include "platform/tasks/task.h"

namespace {

using Clock = Deadline::Clock;

constexpr int HIGHEST_RATE = 1000;

struct AuxiliaryClock {
    Mutex mutex;
    const int timer = wdCreate();
    int rate = 100;
    bool enabled = false;
    Clock::time_point nextTick;
    WdRoutine routine = nullptr;
    intptr_t argument = 0;
};

AuxiliaryClock& auxiliaryClock() {
    static NeverDestroyed<AuxiliaryClock> clock;
    return *clock;
}

void tick(intptr_t);

// A late tick does not delay the next one. Missed ticks are skipped.
int armNextTick(AuxiliaryClock& clock) {
    const auto period = std::chrono::nanoseconds(std::chrono::seconds(1)) / clock.rate;
    clock.nextTick = std::max(clock.nextTick + period, Clock::now());
    return wdStart(clock.timer, Deadline::at(clock.nextTick), tick, 0);
}

void tick(intptr_t) {
    AuxiliaryClock& clock = auxiliaryClock();
    std::unique_lock lock(clock.mutex);
    if (!clock.enabled)
        return;
    armNextTick(clock);
    const WdRoutine routine = clock.routine;
    const intptr_t argument = clock.argument;
    lock.unlock();
    if (routine)
        routine(argument);
}

}  // namespace

int sysAuxClkConnect(WdRoutine routine, intptr_t argument) {
    AuxiliaryClock& clock = auxiliaryClock();
    std::lock_guard lock(clock.mutex);
    clock.routine = routine;
    clock.argument = argument;
    return 0;
}

int sysAuxClkRateSet(int perSecond) {
    if (perSecond <= 0 || perSecond > HIGHEST_RATE)
        return failWith(S_objLib_OBJ_UNAVAILABLE);
    AuxiliaryClock& clock = auxiliaryClock();
    std::lock_guard lock(clock.mutex);
    clock.rate = perSecond;
    return 0;
}

int sysAuxClkEnable() {
    AuxiliaryClock& clock = auxiliaryClock();
    std::lock_guard lock(clock.mutex);
    clock.enabled = true;
    clock.nextTick = Clock::now();
    return armNextTick(clock);
}

int sysAuxClkDisable() {
    AuxiliaryClock& clock = auxiliaryClock();
    std::lock_guard lock(clock.mutex);
    clock.enabled = false;
    return wdCancel(clock.timer);
}
