// Whether another machine answers.
#pragma once

#include <optional>
#include <string>

#include "platform/tasks/deadline.h"

// One echo request to an IPv4 or IPv6 address: how long its answer took, if it came in time.
std::optional<std::chrono::microseconds> timePing(const std::string& address, Deadline deadline);

inline bool pingHost(const std::string& address, Deadline deadline) {
    return timePing(address, deadline).has_value();
}
