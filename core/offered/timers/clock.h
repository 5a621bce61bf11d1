// Waits for some milliseconds, and tells how long the machine has been running.
#pragma once

#include <cstdint>

int msSleep(uint32_t milliseconds);  // 0: the time is over. -1: the calling task must end

int64_t clockTicks();  // since the machine has started
int64_t clockTicksPerSecond();
int64_t uptimeSeconds();
