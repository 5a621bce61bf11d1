// Periodic timers that give a semaphore (semGive), for which a task can wait. At most five triggers can exist.
#pragma once

#include <cstdint>

constexpr int TRIGGER_TICKS_PER_SECOND = 200;

// Call this first. Removes all triggers, and starts their clock. Returns 0 on success and -1 on failure.
int triggerInit();
// Creates a stopped trigger that gives the semaphore every `period` ticks, or only once. Returns its handle, or -1 if
// there are already five, the semaphore is 0, or triggerInit() has not succeeded. A trigger with `once` is removed
// after it has given the semaphore, and its handle may then be reused.
int triggerConnect(int period, int semaphore, bool once);
// These return 0, even if the trigger has been removed, or -1 if the handle is invalid.
int triggerStart(int trigger);  // starts or restarts its period
int triggerStop(int trigger);
int triggerDisconnect(int trigger);  // removes the trigger
uint32_t triggerTickCount();         // returns the number of ticks since the first triggerInit()
void triggerShow();                  // prints all triggers
