// Finds out whether another machine answers.
#pragma once

#include <optional>
#include <string>

#include "platform/tasks/deadline.h"

// Sends one echo request to an IPv4 or IPv6 address, and answers how long the reply took. None: there was no reply in
// time, the text is no address, the request could not be sent, or the calling task has been asked to end.
std::optional<std::chrono::microseconds> timePing(const std::string& address, Deadline deadline);

inline bool pingHost(const std::string& address, Deadline deadline) {
    return timePing(address, deadline).has_value();
}
