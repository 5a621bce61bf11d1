/*
 * Signs and checks SRTP and SRTCP packets with a session key derived from the master key. setKey()
 * comes first; tag() and AuthVerify() then share authenticate(), which differs by protocol. The
 * data given to tag() ends before the tag, while that given to AuthVerify() includes it.
 */
#include "manager/encryption/srtpHmacSha1Algorithm.h"

#include <openssl/crypto.h>

#include <algorithm>

int SRTPHMACSHA1Algorithm::setKey(std::span<const uint8_t> masterKey, std::span<const uint8_t> masterSalt,
                                  SrtpProtocol protocol, size_t tagLength) {
    // Both lengths must match before the copies below, which write into arrays of fixed size.
    if (masterKey.size() != SRTP_KEY_LENGTH)
        return 2;
    if (masterSalt.size() != SRTP_SALT_LENGTH)
        return 3;
    if (tagLength != 10 && tagLength != 4)
        return 4;
    u128 key;
    SrtpSalt salt;
    std::copy(masterKey.begin(), masterKey.end(), key.begin());
    std::copy(masterSalt.begin(), masterSalt.end(), salt.begin());

    std::array<uint8_t, 20> sessionKey;
    // A local object, so that a failure leaves m_hmac, m_protocol and m_tagLength as they were,
    // still fitting together.
    HmacSha1 hmac;
    const bool keyed = deriveSrtpSessionKey(key, salt, protocol, SrtpSessionKey::AUTHENTICATION, sessionKey) &&
                       hmac.setKey(sessionKey);
    // A plain fill just before the end of their life could be optimized away.
    OPENSSL_cleanse(key.data(), key.size());
    OPENSSL_cleanse(sessionKey.data(), sessionKey.size());
    if (!keyed)
        return -1;
    m_hmac = std::move(hmac);
    m_protocol = protocol;
    m_tagLength = tagLength;
    return 0;
}

int SRTPHMACSHA1Algorithm::tag(uint8_t* start, const RTPPacketData& packet) {
    HmacSha1::Digest digest;
    if (!authenticate(packet.data, packet.index, digest))
        return -1;
    std::copy_n(digest.begin(), m_tagLength, start + packet.data.size());
    return 0;
}

int SRTPHMACSHA1Algorithm::AuthVerify(const RTPPacketData& packet) {
    if (packet.data.size() < m_tagLength)
        return 2;
    const auto received = packet.data.last(m_tagLength);
    HmacSha1::Digest digest;
    if (!authenticate(packet.data.first(packet.data.size() - m_tagLength), packet.index, digest))
        return -1;
    // Takes a time that does not depend on where the first difference is.
    return CRYPTO_memcmp(digest.data(), received.data(), m_tagLength) == 0 ? 0 : 1;
}

// SRTP also authenticates the roll-over counter, which is not in the packet. In SRTCP the data includes the index.
bool SRTPHMACSHA1Algorithm::authenticate(std::span<const uint8_t> data, uint64_t index, HmacSha1::Digest& digest) {
    if (m_protocol == SrtpProtocol::SRTCP)
        return m_hmac.compute({data}, digest);
    // Bits 16 to 47 of the index, most significant byte first: index 65541 is roll-over counter 1
    // with sequence number 5, and gives the bytes 0, 0, 0, 1.
    const uint8_t rollOver[] = {static_cast<uint8_t>(index >> 40), static_cast<uint8_t>(index >> 32),
                                static_cast<uint8_t>(index >> 24), static_cast<uint8_t>(index >> 16)};
    return m_hmac.compute({data, rollOver}, digest);
}
