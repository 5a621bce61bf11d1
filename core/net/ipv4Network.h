// An IPv4 network. Address and mask have their first octet in the most significant byte.
#pragma once

#include <cstdint>

struct Ipv4Network {
    uint32_t address = 0;
    uint32_t mask = 0;

    bool operator==(const Ipv4Network&) const = default;
};
