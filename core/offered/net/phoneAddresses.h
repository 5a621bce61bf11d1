// Reads and changes the IPv6 addresses of the phone's own network interface.
#pragma once

#include <string>
#include <vector>

#include "core/net/ipv6Address.h"

int setPhoneIP6Addr(const IPv6Bytes& address);  // 1: done. -1: the address is "::"
// 1: done. 0: not an IPv6 address, or one that stands for an IPv4 address.
int delPhoneIP6Addr(const std::string& address);
void deletePhoneIPv6Addresses();  // deletes the first global and the first link-local address
void deleteAllGlobalAddrExcept(const std::string& address);

// 0: `address` has the result. -1: there is no such address, and `address` is "::". Global addresses are preferred to
// unique local ones (fc00::/7).
int getGlobalIPv6Text(std::string& address);
int get_link_local_ipv6(std::string& address);
int in6_getOneSingleMyIPV6Addr(IPv6Bytes& address);  // a global address; if there is none, a link-local one

std::vector<IPv6Bytes> print_ipv6_addresses();  // also returns them, at most six of either kind
// The one that has most in common with `destination`. -1: none.
int getSourceAddress(const IPv6Bytes& destination, IPv6Bytes& source);
constexpr bool ipv6_supported() {
    return true;
}
