// Finds the IP address of a host.
#pragma once

#include <string>

#include "platform/tasks/deadline.h"

// Puts the address of the host into `address`, as a text. The result is its family, AF_INET or AF_INET6. 0: no address
// was found in time that the phone can use, and `address` is unchanged. An IPv4 address is preferred. The call waits
// for the name servers until `end`, and at most ten seconds. If `name` is an address itself, that is the result at
// once, even if the phone does not use its version of IP.
int DNS_IssueRequest(const std::string& name, std::string& address, Deadline end = Deadline::never());
