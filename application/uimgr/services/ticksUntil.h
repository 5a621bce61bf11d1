// How long a task may wait for messages when it has something to do at a certain time.
#pragma once

#include <algorithm>
#include <chrono>

#include "platform/taskLib.h"

// Never too short.
inline int ticksUntil(std::chrono::steady_clock::time_point time) {
    const std::chrono::duration<double> left = time - std::chrono::steady_clock::now();
    return static_cast<int>(std::max(0.0, left.count()) * sysClkRateGet()) + 1;
}
