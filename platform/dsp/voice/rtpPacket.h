// An RTP packet (RFC 3550).
#pragma once

#include <optional>

#include "platform/octets/octetWriter.h"

// In hertz. It is the same for all codecs of the phone, even G.722 (RFC 3551).
inline constexpr uint32_t RTP_CLOCK_RATE = 8000;
inline constexpr uint32_t RTP_TICKS_PER_FRAME = 80;  // by how much the RTP timestamp increases in a frame of 10 ms

struct RtpPacket {
    bool marker = false;
    uint8_t payloadType = 0;
    uint16_t sequence = 0;
    uint32_t timestamp = 0;
    uint32_t ssrc = 0;
    OctetView payload;

    // `payload` refers to `octets`. Returns std::nullopt if the packet is malformed or has another version of RTP.
    static std::optional<RtpPacket> read(OctetView octets);
    std::vector<uint8_t> octets() const;
};
