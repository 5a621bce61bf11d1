#include "core/offered/timers/trigger.h"

#include <algorithm>
#include <array>
#include <cstdio>

#include "core/offered/locks/syncLock.h"
#include "platform/lifetime/neverDestroyed.h"
#include "platform/offered/auxiliaryClock.h"

namespace {

constexpr unsigned HANDLE_MARK = 0x5F5F0000;

struct Trigger {
    int period = 0;
    int counter = 0;
    int semaphore = 0;
    bool once = false;
    bool running = false;
    bool connected = false;
};

struct Triggers {
    CSyncLock lock;
    std::array<Trigger, 5> slots;
    bool ready = false;
    uint32_t ticks = 0;
};

Triggers& triggers() {
    static NeverDestroyed<Triggers> table;
    return *table;
}

void tick(intptr_t) {
    CSyncLockGuard lock(triggers().lock);
    ++triggers().ticks;
    for (Trigger& trigger : triggers().slots) {
        if (!trigger.connected || !trigger.running || --trigger.counter > 0)
            continue;
        semGive(trigger.semaphore);
        if (trigger.once)
            trigger.connected = false;
        else
            trigger.counter = trigger.period;
    }
}

int change(int handle, void (*make)(Trigger&)) {
    const unsigned index = static_cast<unsigned>(handle) - HANDLE_MARK;
    if (index >= triggers().slots.size())
        return -1;
    CSyncLockGuard lock(triggers().lock);
    make(triggers().slots[index]);
    return 0;
}

}  // namespace

int triggerInit() {
    CSyncLockGuard lock(triggers().lock);
    sysAuxClkDisable();
    sysAuxClkRateSet(TRIGGER_TICKS_PER_SECOND);
    sysAuxClkConnect(tick, 0);
    triggers().slots = {};
    triggers().ready = sysAuxClkEnable() == 0;
    return triggers().ready ? 0 : -1;
}

int triggerConnect(int period, int semaphore, bool once) {
    CSyncLockGuard lock(triggers().lock);
    auto& slots = triggers().slots;
    const auto unused = std::ranges::find(slots, false, &Trigger::connected);
    if (!triggers().ready || semaphore == 0 || unused == slots.end())
        return -1;
    *unused = {.period = period, .counter = period, .semaphore = semaphore, .once = once, .connected = true};
    return static_cast<int>(HANDLE_MARK + (unused - slots.begin()));
}

int triggerStart(int handle) {
    return change(handle, [](Trigger& trigger) {
        trigger.counter = trigger.period;
        trigger.running = true;
    });
}

int triggerStop(int handle) {
    return change(handle, [](Trigger& trigger) { trigger.running = false; });
}

int triggerDisconnect(int handle) {
    return change(handle, [](Trigger& trigger) { trigger = {}; });
}

uint32_t triggerTickCount() {
    CSyncLockGuard lock(triggers().lock);
    return triggers().ticks;
}

void triggerShow() {
    CSyncLockGuard lock(triggers().lock);
    int index = 0, connected = 0, running = 0;
    for (const Trigger& trigger : triggers().slots) {
        std::printf("\nConnected=%s, Running=%s", trigger.connected ? "TRUE" : "FALSE",
                    trigger.running ? "TRUE" : "FALSE");
        std::printf("\ntrigger = %d, semID =%d, OneTimeShot Arg=%d, Modulo=%d, Counter=%d", index++, trigger.semaphore,
                    trigger.once, trigger.period, trigger.counter);
        connected += trigger.connected;
        running += trigger.running;
    }
    std::printf("\nNumber of trigger connected = %d, \nNumber of trigger running = %d, \t\t\t", connected, running);
    std::printf("\nNumber of trigger available = %d", index - connected);
}
