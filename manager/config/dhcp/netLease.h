// The phone's addresses outside of a VPN, and what else it has learned from its network, from whatever source.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

// Names and addresses that a server sends are left out unless isHostText (dhcpValues.h) accepts them.
struct NetLease {
    uint32_t address = 0;  // IPv4, with the first octet in the most significant byte; 0: none
    uint32_t netmask = 0;
    std::vector<std::string> routers;
    std::vector<std::string> nameServers;  // of both versions of IP
    std::string domain;

    // The texts of the DHCP options that set settings of the phone; empty: there is none. If the server no longer sends
    // any, `siteOption` may still name the file and call servers of an earlier lease.
    std::string siteOption;     // the option whose number stands in the setting NVSSON
    std::string vendorOption;   // option 43
    std::string vendorOption6;  // of DHCPv6

    std::string address6;  // IPv6, link-local only if a technician has typed such an address; empty: none
    int prefixLength6 = 0;
    std::string linkLocal6;
    std::string router6;

    bool hasAddress() const { return address != 0 || !address6.empty(); }
    bool operator==(const NetLease&) const = default;
};
