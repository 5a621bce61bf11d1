// The SRTP authenticator: HMAC-SHA1, truncated to the tag's length (RFC 3711).
#pragma once

#include "manager/encryption/hmacAuthenticater.h"
#include "manager/encryption/hmacSha1.h"

class SRTPHMACSHA1Algorithm : public HMACAuthenticater {
public:
    // Returns 0 on success; otherwise the previous key stays. Returns 2 if the key is not 16 bytes long, 3 if the salt
    // is not 14 bytes long, 4 if the tag is neither 10 nor 4 bytes long, and -1 if OpenSSL fails.
    int setKey(std::span<const uint8_t> masterKey, std::span<const uint8_t> masterSalt, SrtpProtocol protocol,
               size_t tagLength) override;

    // Returns 0 on success, and -1 if no key is set or OpenSSL fails.
    int tag(uint8_t* start, const RTPPacketData& packet) override;

    // Returns 0 if the tag is correct, 1 if it is wrong, 2 if the data is shorter than a tag, and -1 if no key is set
    // or OpenSSL fails.
    int AuthVerify(const RTPPacketData& packet) override;

private:
    bool authenticate(std::span<const uint8_t> data, uint64_t index, HmacSha1::Digest& digest);

    HmacSha1 m_hmac;
    SrtpProtocol m_protocol = SrtpProtocol::SRTP;
    size_t m_tagLength = 10;
};
