// The SRTP authenticator: HMAC-SHA1, cut to the tag's length (RFC 3711).
#pragma once

#include "manager/encryption/hmacAuthenticater.h"
#include "manager/encryption/hmacSha1.h"

class SRTPHMACSHA1Algorithm : public HMACAuthenticater {
public:
    // 0, or 2 for a key that has not 16 bytes, 3 for a salt that has not 14, 4 for a tag that has neither 10 nor 4; the
    // former key then stays.
    int setKey(std::span<const uint8_t> masterKey, std::span<const uint8_t> masterSalt, SrtpProtocol protocol,
               size_t tagLength) override;

    int tag(uint8_t* out, const RTPPacketData& packet) override;  // 0, or -1 when there is no key

    // 0 valid, 1 wrong tag, 2 shorter than a tag, -1 when there is no key.
    int AuthVerify(const RTPPacketData& packet) override;

private:
    bool authenticate(std::span<const uint8_t> data, uint64_t index, HmacSha1::Digest& digest);

    HmacSha1 m_hmac;
    SrtpProtocol m_protocol = SrtpProtocol::SRTP;
    size_t m_tagLength = 10;
};
