// An IPv4 network; by default, all addresses. Address and mask are numbers: 192.0.2.0 is 0xC0000200.
#pragma once

#include <cstdint>

struct Ipv4Network {
    uint32_t address = 0;
    uint32_t mask = 0;

    bool operator==(const Ipv4Network&) const = default;
};
