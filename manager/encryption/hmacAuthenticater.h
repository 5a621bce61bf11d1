// Adds authentication tags to packets, and verifies those of received packets. Each object has one key, for one
// direction of either RTP or RTCP. All functions return 0 on success.
#pragma once

#include <cstddef>
#include <cstdint>
#include <span>

#include "manager/encryption/rtpPacketData.h"
#include "manager/encryption/srtpSessionKeys.h"

class HMACAuthenticater {
public:
    virtual ~HMACAuthenticater() = default;

    virtual int setKey(std::span<const uint8_t> masterKey, std::span<const uint8_t> masterSalt, SrtpProtocol protocol,
                       size_t tagLength) = 0;

    // Writes the tag after the packet's data, which begins at `start`. There must be room for the tag.
    virtual int tag(uint8_t* start, const RTPPacketData& packet) = 0;

    // Verifies the tag at the end of the packet's data.
    virtual int AuthVerify(const RTPPacketData& packet) = 0;
};
