// The phone's network interface: its name and its addresses.
#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

// The interface in use, such as "eth0". When the phone has joined a VLAN, it is an interface for that VLAN, "eth0.5".
std::string networkInterfaceName();
void setNetworkInterfaceName(const std::string& name);  // only notes that this interface is in use from now on
bool networkInterfaceIsVlan();

struct InterfaceAddress {
    int family = 0;                     // AF_INET or AF_INET6
    std::array<uint8_t, 16> address{};  // an IPv4 address has the first four octets
    std::array<uint8_t, 16> netmask{};
    uint32_t scope = 0;  // other than 0: the address is valid only on this interface
};
std::vector<InterfaceAddress> interfaceAddresses(const std::string& interface);

// The phone's hardware address. It is all zeros when it cannot be read.
void get_interface_mac(uint8_t (&address)[6]);

// IPv4 addresses and masks are numbers with their first octet in the highest byte. The functions answer 1, or 0 when
// they have failed.
enum class DefaultRoute { REMOVED, KEPT };
// Replaces the interface's address, and starts the interface if necessary. First removes the machine's default route
// for IPv4, unless `former` is KEPT.
int setPhoneIPaddr(const std::string& interface, uint32_t address, uint32_t netmask,
                   DefaultRoute former = DefaultRoute::REMOVED);
int deleteIPv4Address(const std::string& interface);
void clearIPv4Address();  // deletes the address of the interface in use

// Add an address to the interface in use, or remove it. IPv6 addresses are texts without a prefix length, which is
// always 64. The functions answer 0, or -1 when they have failed.
int addInterfaceIPv6(const std::string& address);
int removeInterfaceIPv6(const std::string& address);

// Lets packets of this socket priority (SO_PRIORITY) leave the VLAN interface in use with the same 802.1p priority.
// This holds for all sockets; `socket` may be any, and only carries the request. 0, or -1 with errno.
int mapVlanPriority(int socket, int priority);
