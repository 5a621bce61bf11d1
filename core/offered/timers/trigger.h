// Gives semaphores (semGive) at regular times, so that tasks can wait for them. At most five triggers can exist.
#pragma once

#include <cstdint>

constexpr int TRIGGER_TICKS_PER_SECOND = 200;

int triggerInit();  // call it first: it removes all triggers and starts the clock for them. 0: done. -1: failed
// Makes a trigger that gives the semaphore after `period` ticks, once or again and again. It does not run yet. Returns
// its number. -1: there are five already, the semaphore is 0, or triggerInit() has not succeeded. With `once`, the
// trigger is removed when it has given the semaphore, and another one may then get its number.
int triggerConnect(int period, int semaphore, bool once);
// These three return 0, also when the trigger has been removed. -1: triggerConnect() never returns this number.
int triggerStart(int trigger);  // runs it, from the beginning of its period
int triggerStop(int trigger);
int triggerDisconnect(int trigger);  // removes it
uint32_t triggerTickCount();         // how many ticks there were since the first triggerInit()
void triggerShow();                  // prints all triggers
