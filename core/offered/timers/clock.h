// Waits for some milliseconds, and counts the time.
#pragma once

#include <cstdint>

int msSleep(uint32_t milliseconds);  // 0: the time is over. -1: the calling task must end

int64_t clockTicks();  // since an arbitrary moment: only differences mean something
int64_t clockTicksPerSecond();
int64_t uptimeSeconds();  // clockTicks() in seconds: not the machine's uptime
