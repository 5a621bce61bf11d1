// Whether another machine answers.
#pragma once

#include <string>

#include "platform/tasks/deadline.h"

// One echo request to an IPv4 or IPv6 address; true when its answer comes in time.
bool pingHost(const std::string& address, Deadline deadline);
