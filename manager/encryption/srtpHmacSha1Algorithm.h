// The SRTP authenticator: HMAC-SHA1, cut to the tag's length (RFC 3711).
#pragma once

#include "manager/encryption/hmacAuthenticater.h"
#include "manager/encryption/hmacSha1.h"

class SRTPHMACSHA1Algorithm : public HMACAuthenticater {
public:
    // 0 on success; otherwise the former key stays. 2: the key is not 16 bytes long. 3: the salt is not 14 bytes long.
    // 4: the tag is neither 10 nor 4 bytes long. -1: OpenSSL has failed.
    int setKey(std::span<const uint8_t> masterKey, std::span<const uint8_t> masterSalt, SrtpProtocol protocol,
               size_t tagLength) override;

    // Writes the tag behind the packet's data, which begin at `start`. There must be room for the tag. 0 on success.
    // -1: no key is set, or OpenSSL has failed.
    int tag(uint8_t* start, const RTPPacketData& packet) override;

    // Checks the tag at the end of the packet's data. 0: it is right. 1: it is wrong. 2: the data are shorter than a
    // tag. -1: no key is set, or OpenSSL has failed.
    int AuthVerify(const RTPPacketData& packet) override;

private:
    bool authenticate(std::span<const uint8_t> data, uint64_t index, HmacSha1::Digest& digest);

    HmacSha1 m_hmac;
    SrtpProtocol m_protocol = SrtpProtocol::SRTP;
    size_t m_tagLength = 10;
};
