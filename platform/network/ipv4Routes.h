// Further addresses of an interface, and routes that say from which of them the phone speaks. Addresses have their
// first octet in the most significant byte.
#pragma once

#include <cstdint>
#include <string>

struct Ipv4Route {
    uint32_t network = 0;
    uint32_t netmask = 0;   // both 0: the default route
    uint32_t router = 0;    // 0: its hosts are on the link itself
    uint32_t source = 0;    // of packets whose sender has not chosen one; 0: the kernel's choice
    int longestPacket = 0;  // 0: what the interface takes
};

// Each answers false with errno. Adding one that is there changes nothing.
bool setIPv4Route(const std::string& interface, const Ipv4Route& route);  // in place of the one to that network
bool deleteIPv4Route(const std::string& interface, const Ipv4Route& route);
bool addIPv4Address(const std::string& interface, uint32_t address);     // without a network, behind the others
bool removeIPv4Address(const std::string& interface, uint32_t address);  // whatever its network
void removeIPv4Addresses(const std::string& interface);                  // all, with the routes that name them
