// Resolves host names for the whole phone. It asks the phone's own name servers, and not those of the machine.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "platform/delegates/delegate.h"
#include "platform/tasks/deadline.h"

class Cancellation;

struct NameServers {
    std::vector<std::string> addresses;  // in the order in which they are asked; a port may follow: "127.0.0.1:5353"
    // Completes a name without a dot, and any other name that is unknown as it stands. May be empty.
    std::string domain;
    uint32_t askedFrom = 0;  // the phone's IPv4 address from which it asks, in host order; 0: the kernel chooses
};

// Asks the phone's settings (manager/data/) for the name servers.
inline Delegate<NameServers()> phoneNameServers{"phoneNameServers"};

// Answers the addresses of a name as texts, the best one first. `family` is AF_INET, AF_INET6, or AF_UNSPEC for both.
// If the name is itself an address, the answer is that address, or empty if it is of the other family. Empty also: no
// server has named such an address, the search was cancelled, or the calling task has been asked to end. The search
// ends before the deadline if each server has been silent twice. If `isSilent` is given, it gets whether there are
// servers and none has answered.
std::vector<std::string> resolveName(const std::string& name, int family, Deadline deadline,
                                     const NameServers& servers = phoneNameServers(),
                                     const Cancellation* cancellation = nullptr, bool* isSilent = nullptr);
