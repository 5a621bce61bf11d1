// Semaphores that are given at a fixed pace, for a few users at a time.
#pragma once

#include <cstdint>

constexpr int TRIGGER_TICKS_PER_SECOND = 200;

int triggerInit();  // takes the auxiliary clock and frees all triggers; 0 or -1
// A period in trigger ticks. The new trigger does not run yet. Its handle, or -1 when none is free.
int triggerConnect(int period, int semaphore, bool once);
int triggerStart(int trigger);  // 0, or -1 for a bad handle, as below
int triggerStop(int trigger);
int triggerDisconnect(int trigger);
uint32_t triggerTickCount();  // of the auxiliary clock, handled so far
void triggerShow();           // prints all triggers
