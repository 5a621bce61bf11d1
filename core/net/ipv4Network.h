// An IPv4 network, with address and mask in host byte order. The default contains all addresses.
#pragma once

#include <cstdint>

struct Ipv4Network {
    uint32_t address = 0;
    uint32_t mask = 0;

    bool operator==(const Ipv4Network&) const = default;
};
