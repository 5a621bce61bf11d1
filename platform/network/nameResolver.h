// The one place where host names become addresses. It asks the phone's own name servers, never those of the machine.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "platform/questions/question.h"
#include "platform/tasks/deadline.h"

class Cancellation;

struct NameServers {
    std::vector<std::string> addresses;  // in the order in which they are asked; a port may follow: "127.0.0.1:5353"
    std::string domain;                  // is tried behind a name without a dot; may be empty
    uint32_t askedFrom = 0;              // an IPv4 address of the phone; 0: any
};

// Those that the phone is set up with, for all who look up a name.
inline Question<NameServers()> phoneNameServers{"phoneNameServers"};

// The addresses of a name as texts, at best first; an address answers itself. Empty when there are none or no server
// answers in time, when it is called off and when the calling task is asked to end. Family: AF_INET, AF_INET6, or
// AF_UNSPEC for both.
std::vector<std::string> resolveName(const std::string& name, int family, Deadline deadline,
                                     const NameServers& servers = phoneNameServers(),
                                     const Cancellation* cancellation = nullptr);
