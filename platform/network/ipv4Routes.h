// Adds further IPv4 addresses to an interface, and routes that select the phone's source address. Addresses are in host
// byte order.
#pragma once

#include <cstdint>
#include <string>

struct Ipv4Route {
    uint32_t network = 0;
    uint32_t netmask = 0;  // network and netmask 0: the default route
    uint32_t router = 0;   // 0: the network is directly connected
    uint32_t source = 0;   // the source address of packets on this route; 0: the kernel chooses
    int mtu = 0;           // the MTU of this route; 0: that of the interface
};

// Return false with errno on failure.
bool setIPv4Route(const std::string& interface, const Ipv4Route& route);  // replaces a route to the same network
// `network` and `netmask` identify the route. The other fields must match only if they are not 0.
bool deleteIPv4Route(const std::string& interface, const Ipv4Route& route);
// Adds the address with the netmask /32, after the existing ones. Also returns true if it already exists with that
// netmask.
bool addIPv4Address(const std::string& interface, uint32_t address);
bool removeIPv4Address(const std::string& interface, uint32_t address);  // with any netmask
void removeIPv4Addresses(const std::string& interface);  // removes all addresses, and the routes that use them
