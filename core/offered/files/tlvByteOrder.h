// Converts a tree of records (core/files/tlv.h) in place, from and to big-endian numbers.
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

// These convert tags, lengths, numbers and 16-bit texts. `container` begins with its header. A checksum at the end is
// not checked, but computed anew. A record that is cut off at the end is converted as far as it goes.
void tlvToBigEndian(std::span<uint8_t> container);
void tlvFromBigEndian(std::span<uint8_t> container);
