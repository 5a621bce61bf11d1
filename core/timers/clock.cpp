#include "core/timers/clock.h"

#include <sys/times.h>
#include <unistd.h>

#include <chrono>
#include <thread>

int msSleep(uint32_t milliseconds) {
    std::this_thread::sleep_for(std::chrono::milliseconds(milliseconds));
    return 0;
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
