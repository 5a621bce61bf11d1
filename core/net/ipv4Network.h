// An IPv4 network. In address and mask, the most significant byte is the first number.
#pragma once

#include <cstdint>

struct Ipv4Network {
    uint32_t address = 0;
    uint32_t mask = 0;

    bool operator==(const Ipv4Network&) const = default;
};
