// Adds authentication tags to packets, and checks those of received packets. An object has one key, which serves one
// direction of either RTP or RTCP.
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
                       size_t tagOctets) = 0;  // 0 on success

    // Writes the tag behind the packet's data, which begin at `start`. There must be room for the tag. 0 on success.
    virtual int tag(uint8_t* start, const RTPPacketData& packet) = 0;

    // Checks the tag at the end of the packet's data. 0: it is right.
    virtual int AuthVerify(const RTPPacketData& packet) = 0;
};
