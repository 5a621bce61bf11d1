// The cipher of SRTP or SRTCP for one stream, which the phone either sends or receives. All functions return 0 on
// success.
#pragma once

#include <cstdint>
#include <span>

#include "manager/encryption/rtpPacketData.h"
#include "manager/encryption/srtpSessionKeys.h"

class Encrypter {
public:
    virtual ~Encrypter() = default;

    virtual int setKey(std::span<const uint8_t> masterKey, std::span<const uint8_t> masterSalt,
                       SrtpProtocol protocol) = 0;

    // `out` needs room for as many bytes as `packet.data` has, and may be the same memory.
    virtual int Encrypt(uint8_t* out, const RTPPacketData& packet) = 0;
    virtual int Decrypt(uint8_t* out, const RTPPacketData& packet) = 0;
};
