// The address that a DHCP server lent the phone, and what else it said.
#pragma once

#include <chrono>
#include <map>
#include <optional>
#include <string>

#include "manager/config/dhcp/netLease.h"

struct DhcpLease {
    NetLease network;
    uint32_t server = 0;  // as NetLease::address
    std::string hostName;
    std::chrono::seconds duration{};
    std::chrono::steady_clock::time_point granted{};
};

// What the client program hands over: names like "ip" and "router" with their values, options that it does not know as
// "opt242" with hexadecimal digits. None without a usable address; any other value that makes no sense is left out.
using DhcpValues = std::map<std::string, std::string>;
std::optional<DhcpLease> readDhcpLease(const DhcpValues& values, int siteOption);

// The lease that the phone holds, for whoever asks.
std::optional<DhcpLease> dhcpLease();
void setDhcpLease(std::optional<DhcpLease> lease);
bool dhcpHasLease();
int dhcpGetLeaseAddress(uint32_t& server);  // of the server that granted it: 0, or -1 without a lease

// Stores the values of the lease, so that they outlive a restart. 0.
int dhcpValueSavingInNVM();
