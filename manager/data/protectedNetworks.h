// The networks behind the VPN's gateway, as NVIPSECSUBNET lists them.
#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "core/net/ipv4Network.h"

// Reads "10.0.0.0/8,192.168.1.0/255.255.255.0": at most five, each with a mask of either form. None if any of them is
// bad, and the console says which.
std::optional<std::vector<Ipv4Network>> readProtectedNetworks(std::string_view text);
