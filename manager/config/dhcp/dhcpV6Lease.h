// The phone's lease from a DHCPv6 server: an address with options, or only options.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "manager/config/dhcp/dhcpValues.h"
#include "platform/files/phonePath.h"

struct DhcpV6Lease {
    std::string address;  // empty if the server has sent only options
    std::vector<std::string> nameServers;
    std::string domain;
    std::string vendorOption;      // the text that contains settings of the phone
    std::string server;            // the address of the DHCPv6 server; empty if unknown
    LeaseTimes times;              // `times.lease` is the preferred lifetime of the address
    std::chrono::seconds valid{};  // the valid lifetime of the address
};

// Reads a report of the client program dhclient, with names such as "new_ip6_address". Invalid values are ignored.
// `siteOption` is the number of the vendor suboption that contains settings of the phone.
DhcpV6Lease readDhcpV6Lease(const DhcpValues& values, int siteOption);

// --- The phone's current DHCPv6 lease. Thread-safe. Without a lease, numbers are 0 and texts are empty. ---
std::optional<DhcpV6Lease> dhcpV6Lease();
void setDhcpV6Lease(std::optional<DhcpV6Lease> lease);  // only stores the lease; does not change the interface
bool dhcpV6HasLease();                                  // also true if the server has sent only options
// Stores the server's address and returns 0, or stores "" and returns -1 if it is unknown.
int dhcpV6GetServerAddress(std::string& server);
std::string dhcpV6GetVendorOption();

// In seconds since the lease was granted.
uint32_t dhcpV6ValidTime();  // the valid lifetime of the address
uint32_t dhcpV6LeaseTime();  // its preferred lifetime
uint32_t dhcpV6RenewTime();
uint32_t dhcpV6RebindTime();
// In seconds from now; 0 if the time has passed.
uint32_t dhcpV6LeaseRemaining();  // of the preferred lifetime
uint32_t dhcpV6RenewRemaining();

// The file in which the client program stores its lease.
MachinePath dhcpV6LeaseFile();
void dhcpV6RemoveLeases();  // deletes that file; does not change dhcpV6Lease()
