// Resolves host names with the phone's own name servers, not those of the machine.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "platform/delegates/delegate.h"
#include "platform/tasks/deadline.h"

class Cancellation;

struct NameServers {
    std::vector<std::string> addresses;  // in the order of the queries; may have a port: "127.0.0.1:5353"
    // The search domain. It is appended to names without a dot, and to other names that are unknown without it. May be
    // empty.
    std::string domain;
    uint32_t sourceAddress = 0;  // the source address of queries, in host byte order; 0: the kernel chooses
};

// Returns the name servers of the phone's settings (manager/data/).
inline Delegate<NameServers()> phoneNameServers{"phoneNameServers"};

// Returns the addresses of a name, the preferred one first. `family` is AF_INET, AF_INET6, or AF_UNSPEC for both. If
// the name is itself an address, returns that address, or an empty list if it is of the other family. Also returns an
// empty list if no server knows such an address, the lookup was cancelled, or the calling task has been told to stop.
// Gives up before the deadline if each server has timed out twice. Sets `noResponse`, if given, to true if there
// are name servers and none has responded, also because the lookup was cancelled before that.
std::vector<std::string> resolveName(const std::string& name, int family, Deadline deadline,
                                     const NameServers& servers = phoneNameServers(),
                                     const Cancellation* cancellation = nullptr, bool* noResponse = nullptr);
