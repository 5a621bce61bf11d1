// Gives an interface further IPv4 addresses, and routes that decide from which address the phone sends. Addresses are
// numbers with their first octet in the highest byte.
#pragma once

#include <cstdint>
#include <string>

struct Ipv4Route {
    uint32_t network = 0;
    uint32_t netmask = 0;   // network and netmask 0: the default route
    uint32_t router = 0;    // 0: the hosts of that network are reached without a router
    uint32_t source = 0;    // the phone's address for packets on this route; 0: the kernel chooses
    int longestPacket = 0;  // 0: the limit of the interface
};

// Each answers false with errno when it fails.
bool setIPv4Route(const std::string& interface, const Ipv4Route& route);  // replaces a route to the same network
// `network` and `netmask` name the route. The other fields must fit only if they are not 0.
bool deleteIPv4Route(const std::string& interface, const Ipv4Route& route);
// Adds the address with the netmask /32, after the others. Also true if it was there with that netmask.
bool addIPv4Address(const std::string& interface, uint32_t address);
bool removeIPv4Address(const std::string& interface, uint32_t address);  // with any netmask
void removeIPv4Addresses(const std::string& interface);                  // removes all, and the routes that use them
