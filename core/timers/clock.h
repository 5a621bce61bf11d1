// Waiting in milliseconds, and how long the machine has been running.
#pragma once

#include <cstdint>

int msSleep(uint32_t milliseconds);  // the whole time, whatever signals come; 0

int64_t clockTicks();  // of the system's clock, clockTicksPerSecond() to the second
int64_t clockTicksPerSecond();
int64_t uptimeSeconds();
