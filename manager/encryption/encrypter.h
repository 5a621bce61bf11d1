// A cipher for the packets of an RTP or RTCP session in one direction.
#pragma once

#include <cstdint>
#include <span>

#include "manager/encryption/rtpPacketData.h"
#include "manager/encryption/srtpSessionKeys.h"

class Encrypter {
public:
    virtual ~Encrypter() = default;

    virtual int setKey(std::span<const uint8_t> masterKey, std::span<const uint8_t> masterSalt,
                       SrtpProtocol protocol) = 0;  // 0 on success

    // `out` gets as many octets as `packet.data` has, and may be the same memory. 0 on success.
    virtual int Encrypt(uint8_t* out, const RTPPacketData& packet) = 0;
    virtual int Decrypt(uint8_t* out, const RTPPacketData& packet) = 0;
};
