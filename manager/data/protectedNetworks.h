// Reads the setting NVIPSECSUBNET: the networks that the phone reaches through its VPN.
#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "core/net/ipv4Network.h"

// Parses up to five networks with masks in either form, such as "10.0.0.0/8,192.168.1.0/255.255.255.0". Returns
// std::nullopt if the text is empty, has more networks, or has an invalid one, which is printed on the console.
std::optional<std::vector<Ipv4Network>> readProtectedNetworks(std::string_view text);
