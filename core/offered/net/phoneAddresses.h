// Reads and changes the IPv6 addresses of the phone's own network interface. "Global" includes the unique local
// addresses (fc00::/7); they come after the others.
#pragma once

#include <string>
#include <vector>

#include "core/net/ipv6Address.h"

// Adds an address. -1: it is "::". Otherwise 1, even if the system has refused it: only the console tells that.
int setPhoneIP6Addr(const IPv6Bytes& address);
// Deletes an address. 0: the text is no IPv6 address, or stands for an IPv4 address. Otherwise 1, even if it has
// failed.
int delPhoneIP6Addr(const std::string& address);
void deletePhoneIPv6Addresses();  // deletes the first global and the first link-local address
// Deletes the addresses that print_ipv6_addresses() returns, except this one.
void deleteAllGlobalAddrExcept(const std::string& address);

// These read the first global or link-local address. 0: done. -1: there is none, and `address` is "::".
int getGlobalIPv6Text(std::string& address);
int get_link_local_ipv6(std::string& address);
// Reads a global address, or else a link-local one. 0: done. -1: there is none, and `address` does not change.
int in6_getOneSingleMyIPV6Addr(IPv6Bytes& address);

// Prints and returns at most six global and six unique local addresses, and no link-local ones.
std::vector<IPv6Bytes> print_ipv6_addresses();
// Chooses the address from which the phone sends to `destination`: if possible, a link-local one for a link-local
// destination, and another one for others. Among several it takes the one with the longest common prefix.
// 0: done. -1: the phone has no IPv6 address.
int getSourceAddress(const IPv6Bytes& destination, IPv6Bytes& source);
constexpr bool ipv6_supported() {
    return true;
}
