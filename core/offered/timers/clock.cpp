#include "core/offered/timers/clock.h"

#include <sys/times.h>
#include <unistd.h>

#include "platform/tasks/taskLib.h"

int msSleep(uint32_t milliseconds) {
    return taskDelay(std::chrono::milliseconds(milliseconds));
}

int64_t clockTicks() {
    return times(nullptr);
}

int64_t clockTicksPerSecond() {
    return sysconf(_SC_CLK_TCK);
}

int64_t uptimeSeconds() {
    const int64_t rate = clockTicksPerSecond();
    return rate > 0 ? clockTicks() / rate : 0;
}
