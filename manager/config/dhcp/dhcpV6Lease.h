// What a DHCPv6 server gave the phone: an address, or only information.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "manager/config/dhcp/dhcpValues.h"
#include "platform/files/phonePath.h"

struct DhcpV6Lease {
    std::string address;  // empty: none
    std::vector<std::string> nameServers;
    std::string domain;
    std::string vendorOption;  // the text with settings of the phone
    std::string server;        // empty: not known
    LeaseTimes times;          // the lease lasts as long as the address is preferred
    std::chrono::seconds valid{};
};

// The values have names like "new_ip6_address". In the vendor option, of whichever vendor, the text stands under the
// number of the site option. A value that makes no sense is left out.
DhcpV6Lease readDhcpV6Lease(const DhcpValues& values, int siteOption);

// --- The lease that the phone holds, for whoever asks. Without one numbers are 0 and texts empty. ---
std::optional<DhcpV6Lease> dhcpV6Lease();
void setDhcpV6Lease(std::optional<DhcpV6Lease> lease);
bool dhcpV6HasLease();
int dhcpV6GetServerAddress(std::string& server);  // 0, or -1 without one
std::string dhcpV6GetVendorOption();

// Seconds, from the grant and from now on.
uint32_t dhcpV6ValidTime();
uint32_t dhcpV6LeaseTime();
uint32_t dhcpV6RenewTime();
uint32_t dhcpV6RebindTime();
uint32_t dhcpV6LeaseRemaining();
uint32_t dhcpV6RenewRemaining();

// The file in which the client remembers its lease for the next time that it asks.
MachinePath dhcpV6LeaseFile();
void dhcpV6RemoveLeases();
