// Looks up the addresses of the VPN gateways that the settings name.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "platform/network/nameResolver.h"

// Takes names and IPv4 addresses, and returns addresses in the same order. The most significant byte is the first
// octet. An empty result means that no gateway was found; vpn_last_error() then tells why.
std::vector<uint32_t> ResolveVPNGateways(const std::vector<std::string>& gateways,
                                         const NameServers& servers = phoneNameServers());
