// A packet of RTP (RFC 3550).
#pragma once

#include <optional>

#include "platform/octets/octetWriter.h"

// The clock of every codec here runs at 8 kHz, also that of G.722.
inline constexpr uint32_t TIMESTAMPS_PER_SECOND = 8000;
inline constexpr uint32_t TIMESTAMPS_PER_FRAME = 80;

struct RtpPacket {
    bool marker = false;
    uint8_t payloadType = 0;
    uint16_t sequence = 0;
    uint32_t timestamp = 0;
    uint32_t source = 0;
    OctetView payload;

    // None for another version, and when contributing sources, extension or padding are longer than the packet.
    static std::optional<RtpPacket> read(OctetView octets);
    std::vector<uint8_t> octets() const;  // with a header of exactly 12
};
