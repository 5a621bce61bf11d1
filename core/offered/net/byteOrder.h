// Reverse the order of the bytes in a number, to convert between this machine and the network.
#pragma once

#include <cstdint>

constexpr uint16_t swap16(uint16_t value) {
    return __builtin_bswap16(value);
}

constexpr uint32_t swap32(uint32_t value) {
    return __builtin_bswap32(value);
}
