// The gateways of the settings as addresses, in the order in which they are tried.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "platform/network/nameResolver.h"

// Names are looked up. When it is empty, the reason is among the last errors.
std::vector<uint32_t> ResolveVPNGateways(const std::vector<std::string>& gateways,
                                         const NameServers& servers = phoneNameServers());
