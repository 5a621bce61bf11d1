// Sleeps, and measures time.
#pragma once

#include <cstdint>

int msSleep(uint32_t milliseconds);  // returns 0, or -1 if the calling task has been told to stop

int64_t clockTicks();  // since an arbitrary point in time: only differences are meaningful
int64_t clockTicksPerSecond();
int64_t uptimeSeconds();  // despite its name, clockTicks() in seconds, not the machine's uptime
