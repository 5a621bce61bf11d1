// Turns a tree of records round in place, for machines that keep their numbers big-endian.
#pragma once

#include <algorithm>
#include <cstdint>
#include <span>

inline void swapShort(uint8_t* bytes) {
    std::reverse(bytes, bytes + 2);
}
inline void swapLong(uint8_t* bytes) {
    std::reverse(bytes, bytes + 4);
}

// Tags, lengths, numbers and 16-bit units. A checksum at the end is made anew, over the bytes as they are now.
void tlvToBigEndian(std::span<uint8_t> container);
void tlvFromBigEndian(std::span<uint8_t> container);
