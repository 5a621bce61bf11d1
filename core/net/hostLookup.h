// Host names as the phone's IP mode has use for them.
#pragma once

#include <string>

#include "platform/tasks/deadline.h"

// The address of a host as a text, and its family (AF_INET or AF_INET6); 0 when the name leads nowhere. Waits for the
// name servers for at most ten seconds. With both versions of IP an IPv4 address is taken first.
int DNS_IssueRequest(const std::string& name, std::string& address, Deadline end = Deadline::never());
