// The phone's network interface: its name and its addresses.
#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

// Returns the interface in use, such as "eth0", or "eth0.5" if the phone has joined a VLAN.
std::string networkInterfaceName();
void setNetworkInterfaceName(const std::string& name);  // does not change the interface itself
bool networkInterfaceIsVlan();

struct InterfaceAddress {
    int family = 0;                     // AF_INET or AF_INET6
    std::array<uint8_t, 16> address{};  // an IPv4 address is in the first four octets
    std::array<uint8_t, 16> netmask{};
    uint32_t scope = 0;  // if not 0, the address is valid only on this interface
};
std::vector<InterfaceAddress> interfaceAddresses(const std::string& interface);

// Stores the phone's MAC address in `address`, or all zeros if it cannot be read.
void get_interface_mac(uint8_t (&address)[6]);

// IPv4 addresses and netmasks are in host byte order. The functions return 1, or 0 on failure.
enum class DefaultRoute { REMOVED, KEPT };
// Replaces the interface's address, and brings the interface up if necessary. First deletes the machine's IPv4 default
// route, unless `previous` is KEPT.
int setPhoneIPaddr(const std::string& interface, uint32_t address, uint32_t netmask,
                   DefaultRoute previous = DefaultRoute::REMOVED);
int deleteIPv4Address(const std::string& interface);
void clearIPv4Address();  // deletes the address of the interface in use

// Add an address to the interface in use, or remove it. `address` has no prefix length, which is always 64. The
// functions return 0, or -1 on failure.
int addInterfaceIPv6(const std::string& address);
int removeInterfaceIPv6(const std::string& address);

// Maps a socket priority (SO_PRIORITY) to the same 802.1p priority on the VLAN interface in use. This applies to all
// sockets; `socket` is only needed for the ioctl, and can be any socket. Returns 0, or -1 with errno.
int mapVlanPriority(int socket, int priority);
