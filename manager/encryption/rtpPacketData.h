// One packet, as input for the SRTP algorithms.
#pragma once

#include <cstdint>
#include <span>

struct RTPPacketData {
    uint32_t ssrc = 0;
    uint64_t index = 0;             // roll-over counter * 65536 + sequence number; for SRTCP its 31-bit index
    std::span<const uint8_t> data;  // the bytes to encrypt, decrypt, authenticate or verify
};
