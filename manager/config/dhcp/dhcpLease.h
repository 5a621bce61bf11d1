// The IPv4 address that a DHCP server lent the phone, and what else it said.
#pragma once

#include <optional>
#include <string>

#include "manager/config/dhcp/dhcpValues.h"
#include "manager/config/dhcp/netLease.h"

constexpr int DHCP_VENDOR_OPTION = 43;

struct DhcpLease {
    NetLease network;
    uint32_t server = 0;  // as NetLease::address
    std::string hostName;
    LeaseTimes times;
};

// The values have names like "ip" and "router"; options that the client does not know are like "opt242", with
// hexadecimal digits. None without a usable address; any other value that makes no sense is left out.
std::optional<DhcpLease> readDhcpLease(const DhcpValues& values, int siteOption);

uint32_t netmaskFor(uint32_t address, uint32_t given);  // that of the address's class, unless the given one is a mask

// --- The lease that the phone holds, for whoever asks. Without one numbers are 0 and texts empty. ---
std::optional<DhcpLease> dhcpLease();
void setDhcpLease(std::optional<DhcpLease> lease);
bool dhcpHasLease();
int dhcpGetLeaseAddress(uint32_t& server);  // of the server that granted it: 0, or -1 without a lease
uint32_t dhcpLeaseAddressValue();           // the phone's own
std::string dhcpGetSiteOption();
std::string dhcpGetHostName();  // the one that the server gave, else the one that the phone gives itself

// Seconds, from the grant and from now on.
uint32_t dhcpLeaseTime();
uint32_t dhcpRenewTime();
uint32_t dhcpRebindTime();
uint32_t dhcpLeaseRemaining();
uint32_t dhcpRenewRemaining();
uint32_t dhcpRebindRemaining();
