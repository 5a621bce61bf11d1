// Waiting in milliseconds, and how long the machine has been running.
#pragma once

#include <cstdint>

int msSleep(uint32_t milliseconds);  // whatever signals come. 0, or -1 when the task is asked to end

int64_t clockTicks();  // of the system's clock, clockTicksPerSecond() to the second
int64_t clockTicksPerSecond();
int64_t uptimeSeconds();
