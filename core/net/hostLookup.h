// Resolves host names.
#pragma once

#include <string>

#include "platform/tasks/deadline.h"

// Stores the host's address in `address`, as text, and returns its family: AF_INET, which is preferred, or AF_INET6.
// Returns 0, and leaves `address` unchanged, if no address of a family that the phone uses was found in time. Blocks
// for at most ten seconds, and not beyond the deadline. If `name` is itself an address, returns it at once, even if the
// phone does not use its family.
int DNS_IssueRequest(const std::string& name, std::string& address, Deadline deadline = Deadline::never());
