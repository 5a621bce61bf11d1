// An RTP packet (RFC 3550).
#pragma once

#include <optional>

#include "platform/octets/octetWriter.h"

// The RTP clock rate, which is 8000 Hz for all these codecs, even G.722 (RFC 3551).
inline constexpr uint32_t TIMESTAMPS_PER_SECOND = 8000;
inline constexpr uint32_t TIMESTAMPS_PER_FRAME = 80;  // a frame has 10 ms

struct RtpPacket {
    bool marker = false;
    uint8_t payloadType = 0;
    uint16_t sequence = 0;
    uint32_t timestamp = 0;
    uint32_t source = 0;  // the SSRC
    OctetView payload;

    // `payload` refers to `octets`. Returns std::nullopt if the packet is malformed or has another version of RTP.
    static std::optional<RtpPacket> read(OctetView octets);
    std::vector<uint8_t> octets() const;
};
