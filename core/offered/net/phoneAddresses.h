// The addresses of the phone's own network interface.
#pragma once

#include <string>
#include <vector>

#include "core/net/ipv6Address.h"

int setPhoneIP6Addr(const IPv6Bytes& address);    // 1, or -1 for an unspecified address
int delPhoneIP6Addr(const std::string& address);  // 1, or 0 for what is no IPv6 address or holds an IPv4 one
void deletePhoneIPv6Addresses();                  // the first global and the first link-local one
void deleteAllGlobalAddrExcept(const std::string& address);

// Each answers 0, or -1 with "::" when there is none. Global addresses come before unique local ones (fc00::/7).
int getGlobalIPv6Text(std::string& address);
int get_link_local_ipv6(std::string& address);
int in6_getOneSingleMyIPV6Addr(IPv6Bytes& address);  // a global one, else a link-local one

std::vector<IPv6Bytes> print_ipv6_addresses();  // also returns them: at most six global and six unique local ones
int getSourceAddress(const IPv6Bytes& destination, IPv6Bytes& source);  // the one closest to it; 0, or -1 without any
constexpr bool ipv6_supported() {
    return true;
}
