// Waits, with a timeout, for something that another task or program is about to do.
#pragma once

#include <chrono>
#include <functional>
#include <thread>

#include "platform/tasks/deadline.h"

// Waits until the condition is true. Returns false after 150 seconds, which are enough on a busy machine.
inline bool soon(const std::function<bool()>& condition) {
    const Deadline deadline = Deadline::in(std::chrono::seconds(150));
    while (!condition()) {
        if (deadline.passed())
            return false;
        std::this_thread::sleep_for(std::chrono::milliseconds(50));
    }
    return true;
}
