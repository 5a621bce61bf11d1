// Semaphores that are given at a fixed pace, for a few users at a time.
#pragma once

#include <cstdint>

constexpr int TRIGGER_TICKS_PER_SECOND = 200;

int triggerInit();  // 0; frees all triggers
// A period in trigger ticks. The new trigger does not run yet. Its handle, or -1 when none is free.
int triggerConnect(int period, int semaphore, bool once);
int triggerStart(int trigger);  // 0, or -1 for a bad handle, as below
int triggerStop(int trigger);
int triggerDisconnect(int trigger);
int64_t triggerTickCount();  // since triggerInit
void triggerShow();          // prints all triggers
