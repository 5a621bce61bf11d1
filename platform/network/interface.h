// The phone's network interface: what it is called, which addresses it has, and changing them.
#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

// The interface in use: the plain one, or a VLAN interface on top of it once network set-up has chosen that.
std::string networkInterfaceName();
void setNetworkInterfaceName(const std::string& name);
bool networkInterfaceIsVlan();

struct InterfaceAddress {
    int family = 0;                     // AF_INET or AF_INET6
    std::array<uint8_t, 16> address{};  // of IPv4 the first four
    std::array<uint8_t, 16> netmask{};
    uint32_t scope = 0;  // not 0: only valid on this interface
};
std::vector<InterfaceAddress> interfaceAddresses(const std::string& interface);

// The hardware address; all zero when it cannot be read.
void get_interface_mac(uint8_t (&address)[6]);

// IPv4 addresses and masks as numbers with the first octet in the most significant byte. 1 done, 0 failed.
enum class DefaultRoute { REMOVED, KEPT };
int setPhoneIPaddr(const std::string& interface, uint32_t address, uint32_t netmask,
                   DefaultRoute former = DefaultRoute::REMOVED);
int deleteIPv4Address(const std::string& interface);
void clearIPv4Address();

// IPv6 addresses as texts, without a prefix length; they are set with /64. 0 done, -1 refused or failed.
int addInterfaceIPv6(const std::string& address);
int removeInterfaceIPv6(const std::string& address);

// Frames of this socket priority leave the VLAN interface with the same 802.1p priority. 0, or -1 with errno.
int mapVlanPriority(int socket, int priority);
