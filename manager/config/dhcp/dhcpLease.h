// The IPv4 address that a DHCP server lent the phone, and what else it said.
#pragma once

#include <optional>
#include <string>

#include "manager/config/dhcp/dhcpValues.h"
#include "manager/config/dhcp/netLease.h"

constexpr int DHCP_VENDOR_OPTION = 43;

struct DhcpLease {
    NetLease network;
    uint32_t server = 0;   // the address of the DHCP server, in the form of NetLease::address
    std::string hostName;  // the one that the server gives the phone; may be empty
    LeaseTimes times;
};

// Reads what the client program udhcpc reports. Its values have names such as "ip" and "router"; an option that it does
// not know is called "opt242", for example, and has hexadecimal digits. `siteOption` is the number of the option with
// settings of the phone. None: there is no address that a phone can have. Any other value that makes no sense is left
// out.
std::optional<DhcpLease> readDhcpLease(const DhcpValues& values, int siteOption);

// Answers `given` if it is a valid mask, and otherwise the mask of the address's class (A, B or C).
uint32_t netmaskFor(uint32_t address, uint32_t given);

// --- The phone's present DHCP lease. Any task may call. Without a lease numbers are 0 and texts are empty. ---
std::optional<DhcpLease> dhcpLease();
void setDhcpLease(std::optional<DhcpLease> lease);  // only stores it: the phone's address stays
bool dhcpHasLease();  // false also if the phone uses its former address, since no DHCP server has answered
// Gives the address of the DHCP server, not of the phone. -1: there is no lease; otherwise 0.
int dhcpGetLeaseAddress(uint32_t& server);
uint32_t dhcpLeaseAddressValue();  // the phone's address
std::string dhcpGetSiteOption();   // the text of the option with settings
std::string dhcpGetHostName();     // the name from the server; without one phoneHostName(), so never empty

// The times of LeaseTimes (dhcpValues.h), in seconds from the grant of the lease.
uint32_t dhcpLeaseTime();
uint32_t dhcpRenewTime();
uint32_t dhcpRebindTime();
// The same times in seconds from now; 0: the time has passed, or the server has not said how long the lease lasts.
uint32_t dhcpLeaseRemaining();
uint32_t dhcpRenewRemaining();
uint32_t dhcpRebindRemaining();
