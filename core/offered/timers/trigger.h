// Gives semaphores at regular times. Only a few triggers can exist at the same time.
#pragma once

#include <cstdint>

constexpr int TRIGGER_TICKS_PER_SECOND = 200;

int triggerInit();  // call it first: it removes all triggers and starts the clock for them. 0: done. -1: failed
// Makes a trigger that gives the semaphore after `period` ticks, once or again and again. It does not run yet. Returns
// its number. -1: there are too many.
int triggerConnect(int period, int semaphore, bool once);
int triggerStart(int trigger);  // these three return 0: done, or -1: there is no such trigger
int triggerStop(int trigger);
int triggerDisconnect(int trigger);
uint32_t triggerTickCount();  // how many ticks there were so far
void triggerShow();           // prints all triggers
