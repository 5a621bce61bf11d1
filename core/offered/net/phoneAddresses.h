// Reads and changes the IPv6 addresses of the phone's network interface. "Global" includes unique local addresses
// (fc00::/7), which come after the others.
#pragma once

#include <string>
#include <vector>

#include "core/net/ipv6Address.h"

// Adds an address. Returns -1 for "::", otherwise 1, even on failure, which is only printed on the console.
int setPhoneIP6Addr(const IPv6Bytes& address);
// Deletes an address. Returns 0 if the text is not an IPv6 address or is IPv4-mapped, otherwise 1, even on failure.
int delPhoneIP6Addr(const std::string& address);
void deletePhoneIPv6Addresses();  // deletes the first global and the first link-local address
// Deletes the addresses that print_ipv6_addresses() returns, except the given one.
void deleteAllGlobalAddrExcept(const std::string& address);

// These get the first global or link-local address. They return 0, or -1 with "::" if there is none.
int getGlobalIPv6Text(std::string& address);
int get_link_local_ipv6(std::string& address);
// Gets a global address, or a link-local one if there is no global one. Returns 0, or -1 with `address` unchanged if
// there is neither.
int in6_getOneSingleMyIPV6Addr(IPv6Bytes& address);

// Prints and returns up to six global and six unique local addresses, but no link-local ones.
std::vector<IPv6Bytes> print_ipv6_addresses();
// Selects the source address for a destination: if possible, a link-local one for a link-local destination, and a
// global one for others; among these, the one with the longest common prefix. Returns 0, or -1 if the phone has no IPv6
// address.
int getSourceAddress(const IPv6Bytes& destination, IPv6Bytes& source);
constexpr bool ipv6_supported() {
    return true;
}
