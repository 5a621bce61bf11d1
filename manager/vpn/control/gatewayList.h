// Looks up the addresses of the VPN gateways that the settings name.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "platform/network/nameResolver.h"

// Takes names and IPv4 addresses, and returns all their addresses in the same order, each once. The most significant
// byte is the first octet. Names without an address are left out. An empty result means that no gateway was found;
// vpn_last_error() then tells why. Waits up to ten seconds for each name.
std::vector<uint32_t> ResolveVPNGateways(const std::vector<std::string>& gateways,
                                         const NameServers& servers = phoneNameServers());
