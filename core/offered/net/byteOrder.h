// Reverse the byte order of a number, which converts between little-endian and big-endian.
#pragma once

#include <cstdint>

constexpr uint16_t swap16(uint16_t value) {
    return __builtin_bswap16(value);
}

constexpr uint32_t swap32(uint32_t value) {
    return __builtin_bswap32(value);
}
