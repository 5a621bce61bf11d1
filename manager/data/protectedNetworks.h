// The networks behind the VPN's gateway, as NVIPSECSUBNET lists them.
#pragma once

#include <cstdint>
#include <optional>
#include <string_view>
#include <vector>

struct ProtectedNetwork {
    uint32_t address = 0;  // the first octet in the most significant byte
    uint32_t mask = 0;

    bool operator==(const ProtectedNetwork&) const = default;
};

// Reads "10.0.0.0/8,192.168.1.0/255.255.255.0": at most five, each with a mask of either form. None if any of them is
// bad, and the console says which.
std::optional<std::vector<ProtectedNetwork>> readProtectedNetworks(std::string_view text);
