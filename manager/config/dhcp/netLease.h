// The phone's addresses outside of a VPN, and the other parameters of its network, from any source.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

// Names and addresses from a server are ignored unless isHostText() (dhcpValues.h) returns true.
struct NetLease {
    uint32_t address = 0;  // IPv4, in host byte order; 0 if there is none
    uint32_t netmask = 0;
    std::vector<std::string> routers;
    std::vector<std::string> nameServers;  // IPv4 and IPv6
    std::string domain;

    // The texts of the DHCP options that contain settings of the phone; empty if there are none. If the server no
    // longer sends any, `siteOption` may still name the file and call servers of an earlier lease.
    std::string siteOption;     // the option whose number is in the setting NVSSON
    std::string vendorOption;   // option 43
    std::string vendorOption6;  // of DHCPv6

    // IPv6; empty if there is none. Link-local only if a technician has entered such an address.
    std::string address6;
    int prefixLength6 = 0;
    std::string linkLocal6;
    std::string router6;

    bool hasAddress() const { return address != 0 || !address6.empty(); }
    bool operator==(const NetLease&) const = default;
};
