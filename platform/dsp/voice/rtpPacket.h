// A packet of RTP (RFC 3550).
#pragma once

#include <optional>

#include "platform/octets/octetWriter.h"

// RTP timestamps count 8000 a second for every codec here, also for G.722.
inline constexpr uint32_t TIMESTAMPS_PER_SECOND = 8000;
inline constexpr uint32_t TIMESTAMPS_PER_FRAME = 80;  // a frame has 10 ms of sound

struct RtpPacket {
    bool marker = false;
    uint8_t payloadType = 0;
    uint16_t sequence = 0;
    uint32_t timestamp = 0;
    uint32_t source = 0;  // the random number (SSRC) that names the sender's stream
    OctetView payload;

    // The payload lies in `octets`. None: another version of RTP, or a damaged packet.
    static std::optional<RtpPacket> read(OctetView octets);
    std::vector<uint8_t> octets() const;
};
