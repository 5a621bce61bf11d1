// Masks of IPv4 networks.
#pragma once

#include <cstdint>

// 1 when a phone can have this IPv4 address in a network with this mask: neither the network itself nor its broadcast.
constexpr int flagsPartialMask(uint32_t address, uint32_t netmask) {
    const uint32_t host = address & ~netmask;
    return address == 0 || (host != 0 && host != ~netmask);
}

// 0 for ones followed by zeros, else -1; the topmost bit is not looked at.
constexpr int netmaskCheck(uint32_t netmask) {
    const uint32_t zeros = ~netmask & 0x7fffffff;
    return (zeros & (zeros + 1)) == 0 ? 0 : -1;
}
