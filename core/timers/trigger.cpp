#include "core/timers/trigger.h"

#include <algorithm>
#include <array>
#include <chrono>
#include <cstdio>

#include "core/locks/CSyncLock.h"
#include "core/timers/wdSafe.h"

namespace {

constexpr int HANDLE_MARK = 0x5F5F0000;

struct Trigger {
    int timer = 0;
    int period = 0;
    int semaphore = 0;
    bool once = false;
    bool running = false;
    bool connected = false;
};

CSyncLock triggersLock;
std::array<Trigger, 5> triggers;
bool ready = false;
std::chrono::steady_clock::time_point startOfTicks;

Trigger* triggerOf(int handle) {
    const unsigned index = handle - HANDLE_MARK;
    return index < triggers.size() ? &triggers[index] : nullptr;
}

void arm(const Trigger& trigger);

void fire(intptr_t index) {
    CSyncLockGuard lock(triggersLock);
    Trigger& trigger = triggers[index];
    if (!trigger.connected || !trigger.running)
        return;
    semGive(trigger.semaphore);
    if (trigger.once)
        trigger.connected = false;
    else
        arm(trigger);
}

void arm(const Trigger& trigger) {
    const int ticks = std::max(trigger.period * sysClkRateGet() / TRIGGER_TICKS_PER_SECOND, 1);
    wdStartSafe(trigger.timer, ticks, fire, &trigger - triggers.data());
}

void stop(Trigger& trigger) {
    trigger.running = false;
    wdCancelSafe(trigger.timer);
}

}  // namespace

int triggerInit() {
    CSyncLockGuard lock(triggersLock);
    for (Trigger& trigger : triggers) {
        if (!ready)
            trigger.timer = wdCreateSafe();
        stop(trigger);
        trigger.connected = false;
    }
    ready = true;
    startOfTicks = std::chrono::steady_clock::now();
    return 0;
}

int triggerConnect(int period, int semaphore, bool once) {
    CSyncLockGuard lock(triggersLock);
    const auto free = std::find_if(triggers.begin(), triggers.end(), [](const Trigger& t) { return !t.connected; });
    if (!ready || semaphore == 0 || free == triggers.end())
        return -1;
    *free = {free->timer, period, semaphore, once, false, true};
    return HANDLE_MARK + static_cast<int>(free - triggers.begin());
}

int triggerStart(int handle) {
    CSyncLockGuard lock(triggersLock);
    Trigger* trigger = triggerOf(handle);
    if (!trigger)
        return -1;
    trigger->running = true;
    if (trigger->connected)
        arm(*trigger);
    return 0;
}

int triggerStop(int handle) {
    CSyncLockGuard lock(triggersLock);
    Trigger* trigger = triggerOf(handle);
    if (!trigger)
        return -1;
    stop(*trigger);
    return 0;
}

int triggerDisconnect(int handle) {
    CSyncLockGuard lock(triggersLock);
    Trigger* trigger = triggerOf(handle);
    if (!trigger)
        return -1;
    stop(*trigger);
    trigger->connected = false;
    return 0;
}

int64_t triggerTickCount() {
    using Ticks = std::chrono::duration<int64_t, std::ratio<1, TRIGGER_TICKS_PER_SECOND>>;
    CSyncLockGuard lock(triggersLock);
    return ready ? std::chrono::duration_cast<Ticks>(std::chrono::steady_clock::now() - startOfTicks).count() : 0;
}

void triggerShow() {
    CSyncLockGuard lock(triggersLock);
    int connected = 0, running = 0;
    for (const Trigger& trigger : triggers) {
        std::printf("\nConnected=%s, Running=%s", trigger.connected ? "TRUE" : "FALSE",
                    trigger.running ? "TRUE" : "FALSE");
        std::printf("\ntrigger = %d, semID =%d, OneTimeShot Arg=%d, Modulo=%d",
                    static_cast<int>(&trigger - triggers.data()), trigger.semaphore, trigger.once, trigger.period);
        connected += trigger.connected;
        running += trigger.connected && trigger.running;
    }
    std::printf("\nNumber of trigger connected = %d, \nNumber of trigger running = %d, \t\t\t", connected, running);
    std::printf("\nNumber of trigger available = %d", static_cast<int>(triggers.size()) - connected);
}
