// What a DHCPv6 server has given the phone: an address with options, or only options.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "manager/config/dhcp/dhcpValues.h"
#include "platform/files/phonePath.h"

struct DhcpV6Lease {
    std::string address;  // empty: only options
    std::vector<std::string> nameServers;
    std::string domain;
    std::string vendorOption;      // the text with settings of the phone
    std::string server;            // its address; empty: not known
    LeaseTimes times;              // `times.lease` is the preferred lifetime of the address
    std::chrono::seconds valid{};  // the valid lifetime of the address
};

// Reads what the client program dhclient reports, under names such as "new_ip6_address". Values that make no sense are
// left out. `siteOption` is the number of the part of the vendor option that contains the phone's settings.
DhcpV6Lease readDhcpV6Lease(const DhcpValues& values, int siteOption);

// --- The phone's present DHCPv6 lease. Any task may call. Without a lease numbers are 0 and texts are empty. ---
std::optional<DhcpV6Lease> dhcpV6Lease();
void setDhcpV6Lease(std::optional<DhcpV6Lease> lease);  // only stores it: the phone's address stays
bool dhcpV6HasLease();                                  // true also when the server has given only options
int dhcpV6GetServerAddress(std::string& server);  // stores the server's address and returns 0; without one, "" and -1
std::string dhcpV6GetVendorOption();

// Seconds from the grant of the lease.
uint32_t dhcpV6ValidTime();  // the valid lifetime of the address
uint32_t dhcpV6LeaseTime();  // its preferred lifetime
uint32_t dhcpV6RenewTime();
uint32_t dhcpV6RebindTime();
// Seconds from now; 0: the time has passed.
uint32_t dhcpV6LeaseRemaining();  // of the preferred lifetime
uint32_t dhcpV6RenewRemaining();

// The file in which the client program remembers its lease.
MachinePath dhcpV6LeaseFile();
void dhcpV6RemoveLeases();  // deletes that file; dhcpV6Lease() stays as it is
