// Checks the masks of IPv4 networks. Addresses and masks are in host byte order.
#pragma once

#include <cstdint>

// 0: no phone can have this address, since it is that of the network itself, or its broadcast address. 1: any other
// address, also 0.0.0.0. Under a mask of 31 or 32 ones, only 0.0.0.0 gives 1.
constexpr int flagsPartialMask(uint32_t address, uint32_t netmask) {
    const uint32_t host = address & ~netmask;
    return address == 0 || (host != 0 && host != ~netmask);
}

// 0: a valid mask, ones followed by zeros, or 0.0.0.0. -1: not a valid one. The topmost bit is not checked.
constexpr int netmaskCheck(uint32_t netmask) {
    const uint32_t zeros = ~netmask & 0x7fffffff;
    return (zeros & (zeros + 1)) == 0 ? 0 : -1;
}
