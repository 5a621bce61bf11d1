// Reads the setting NVIPSECSUBNET: the networks that the phone reaches through its VPN.
#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "core/net/ipv4Network.h"

// The text has at most five networks, each with a mask in one of two forms: "10.0.0.0/8,192.168.1.0/255.255.255.0".
// None: the text is empty or has more networks, or a network is invalid. The console shows the invalid one.
std::optional<std::vector<Ipv4Network>> readProtectedNetworks(std::string_view text);
