// What the network gave the phone, whichever way it was asked.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

// Names and addresses hold only letters, digits, ".", "-" and ":": who reads them from the network drops all others.
struct NetLease {
    uint32_t address = 0;  // IPv4, as the settings hold it: the first octet in the most significant byte
    uint32_t netmask = 0;
    std::vector<std::string> routers;
    std::vector<std::string> nameServers;  // of both versions of IP
    std::string domain;

    // The texts of the DHCP options with settings of the phone, as they came.
    std::string siteOption;
    std::string vendorOption;   // option 43
    std::string vendorOption6;  // of DHCPv6

    std::string address6;  // one that reaches beyond the link; empty: none
    int prefixLength6 = 0;
    std::string linkLocal6;
    std::string router6;

    bool hasAddress() const { return address != 0 || !address6.empty(); }
    bool operator==(const NetLease&) const = default;
};
