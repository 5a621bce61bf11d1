// Converts a tree of records (core/files/tlv.h) in place between little-endian and big-endian.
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
// recomputed, not checked. Of a truncated last record, the available part is converted.
void tlvToBigEndian(std::span<uint8_t> container);
void tlvFromBigEndian(std::span<uint8_t> container);
