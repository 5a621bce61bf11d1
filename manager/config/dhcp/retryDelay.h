// How long to wait before asking a server again, so that the phones of a house do not all ask at once.
#pragma once

#include <random>

#include "platform/tasks/taskLib.h"

inline int randomRetryDelayTicks() {
    std::random_device chance;
    return std::uniform_int_distribution(4 * sysClkRateGet(), 6 * sysClkRateGet())(chance);
}
