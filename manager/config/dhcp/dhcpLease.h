// The phone's lease from a DHCPv4 server: its address and options.
#pragma once

#include <optional>
#include <string>

#include "manager/config/dhcp/dhcpValues.h"
#include "manager/config/dhcp/netLease.h"

constexpr int DHCP_VENDOR_OPTION = 43;

struct DhcpLease {
    NetLease network;
    uint32_t server = 0;   // the address of the DHCP server, in host byte order
    std::string hostName;  // the name that the server assigns to the phone; may be empty
    LeaseTimes times;
};

// Reads a report of the client program udhcpc. Its values have names such as "ip" and "router"; an option that udhcpc
// does not know is called "opt242", for example, and is in hexadecimal. `siteOption` is the number of the option that
// contains settings of the phone. Returns std::nullopt if there is no valid host address. Other invalid values are
// ignored.
std::optional<DhcpLease> readDhcpLease(const DhcpValues& values, int siteOption);

// Returns `given` if it is a valid mask, and otherwise the mask of the address's class (A, B or C).
uint32_t netmaskFor(uint32_t address, uint32_t given);

// --- The phone's current DHCP lease. Thread-safe. Without a lease, numbers are 0 and texts are empty. ---
std::optional<DhcpLease> dhcpLease();
void setDhcpLease(std::optional<DhcpLease> lease);  // only stores the lease; does not change the interface
// Also false if the phone is reusing its previous address because no DHCP server has answered.
bool dhcpHasLease();
// Gets the address of the DHCP server, not of the phone. Returns 0, or -1 if there is no lease.
int dhcpGetLeaseAddress(uint32_t& server);
uint32_t dhcpLeaseAddressValue();  // the phone's address
std::string dhcpGetSiteOption();   // the text of the option with settings
std::string dhcpGetHostName();     // the name from the server, or phoneHostName() if there is none

// The times of LeaseTimes (dhcpValues.h), in seconds since the lease was granted.
uint32_t dhcpLeaseTime();
uint32_t dhcpRenewTime();
uint32_t dhcpRebindTime();
// The same times in seconds from now; 0 if the time has passed or the server has not sent a lease time.
uint32_t dhcpLeaseRemaining();
uint32_t dhcpRenewRemaining();
uint32_t dhcpRebindRemaining();
