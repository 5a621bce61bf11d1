// Resolves the VPN gateways in the settings.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "platform/network/nameResolver.h"

// Takes names and IPv4 addresses, and returns their IPv4 addresses in host byte order, in the same order and without
// duplicates. Names that cannot be resolved are skipped. If the result is empty, vpn_last_error() returns the reason.
// Blocks for at most ten seconds for each name.
std::vector<uint32_t> ResolveVPNGateways(const std::vector<std::string>& gateways,
                                         const NameServers& servers = phoneNameServers());
