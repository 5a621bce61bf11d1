// Checks the masks of IPv4 networks. Addresses and masks are in host byte order.
#pragma once

#include <cstdint>

// Returns 0 if no host can have this address, since it is the network's own address or its broadcast address. Returns 1
// for all others, and always for 0.0.0.0. With a /31 or /32 mask, every address but 0.0.0.0 gives 0.
constexpr int flagsPartialMask(uint32_t address, uint32_t netmask) {
    const uint32_t host = address & ~netmask;
    return address == 0 || (host != 0 && host != ~netmask);
}

// Returns 0 if the mask is valid, which means ones followed by zeros, or 0.0.0.0; otherwise -1. Ignores the topmost
// bit.
constexpr int netmaskCheck(uint32_t netmask) {
    const uint32_t zeros = ~netmask & 0x7fffffff;
    return (zeros & (zeros + 1)) == 0 ? 0 : -1;
}
