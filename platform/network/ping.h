// Sends ICMP echo requests, to find out whether another machine is reachable.
#pragma once

#include <optional>
#include <string>

#include "platform/tasks/deadline.h"

// Sends one echo request to an IPv4 or IPv6 address, and returns the round-trip time. Returns std::nullopt if there was
// no reply before the deadline, the address is malformed, the request could not be sent, or the calling task has been
// told to stop.
std::optional<std::chrono::microseconds> timePing(const std::string& address, Deadline deadline);

inline bool pingHost(const std::string& address, Deadline deadline) {
    return timePing(address, deadline).has_value();
}
