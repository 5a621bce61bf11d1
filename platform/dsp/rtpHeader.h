// The header of an RTP packet (RFC 3550). SRTP leaves it unencrypted.
#pragma once

#include <optional>

#include "platform/octets/octetReader.h"

struct RtpHeader {
    static constexpr size_t MIN_LENGTH = 12;
    static constexpr uint8_t VERSION_2 = 0x80, MARKER = 0x80, TYPE_MASK = 0x7F;

    bool padded = false;
    bool marker = false;
    uint8_t payloadType = 0;
    uint16_t sequence = 0;
    uint32_t timestamp = 0;
    uint32_t ssrc = 0;
    size_t length = 0;  // of the header, including CSRC list and extension
};

// Returns std::nullopt if the header is truncated or has another version of RTP.
std::optional<RtpHeader> readRtpHeader(OctetView packet);
