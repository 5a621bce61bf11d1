/*
 * Computes and checks the HMAC-SHA1 tags of SRTP and SRTCP packets. setKey derives a session key
 * from the master key and salt and stores a keyed HMAC context; it must succeed before tag or
 * AuthVerify can. Both of these call authenticate for the full digest and use its first
 * m_tagLength bytes. They share the one context, which is restarted for each packet, so calls on
 * the same object must not overlap.
 */
#include "manager/encryption/SRTPHMACSHA1Algorithm.h"

#include <openssl/core_names.h>
#include <openssl/crypto.h>

#include <algorithm>

namespace {
EVP_MAC_CTX* newKeyedHmac(std::span<const uint8_t> key) {
    // The context holds its own reference to the algorithm, so the fetched one can be released at
    // once.
    EVP_MAC* hmac = EVP_MAC_fetch(nullptr, "HMAC", nullptr);
    EVP_MAC_CTX* context = EVP_MAC_CTX_new(hmac);
    EVP_MAC_free(hmac);
    char digest[] = "SHA1";
    const OSSL_PARAM parameters[] = {OSSL_PARAM_construct_utf8_string(OSSL_MAC_PARAM_DIGEST, digest, 0),
                                     OSSL_PARAM_construct_end()};
    if (context && EVP_MAC_init(context, key.data(), key.size(), parameters) == 1)
        return context;
    EVP_MAC_CTX_free(context);
    return nullptr;
}
}  // namespace

int SRTPHMACSHA1Algorithm::setKey(std::span<const uint8_t> masterKey, std::span<const uint8_t> masterSalt,
                                  SrtpProtocol protocol, size_t tagLength) {
    // The sizes must be checked before the copies below, which fill fixed arrays. A tag length of
    // 0 is refused as well.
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
    std::unique_ptr<EVP_MAC_CTX, Free> hmac;
    if (deriveSrtpSessionKey(key, salt, protocol, SrtpSessionKey::AUTHENTICATION, sessionKey))
        hmac.reset(newKeyedHmac(sessionKey));
    OPENSSL_cleanse(key.data(), key.size());
    OPENSSL_cleanse(sessionKey.data(), sessionKey.size());
    if (!hmac)
        return -1;
    // The members change only now that the new context exists, so a failed call leaves the
    // previous key, protocol and tag length in force.
    m_hmac = std::move(hmac);
    m_protocol = protocol;
    m_tagLength = tagLength;
    return 0;
}

int SRTPHMACSHA1Algorithm::tag(uint8_t* out, const RTPPacketData& packet) {
    Digest digest;
    if (!authenticate(packet.data, packet.index, digest))
        return -1;
    // The tag goes right behind the packet, so `out` is the start of a buffer with room for both:
    // 172 bytes of data and a 10-byte tag fill bytes 0 to 181.
    std::copy_n(digest.begin(), m_tagLength, out + packet.data.size());
    return 0;
}

// Here `packet.data` includes the tag, unlike in tag(). Returns 0 if the tag matches, 1 if it
// differs, 2 if the packet is shorter than a tag, and -1 if no digest could be computed.
int SRTPHMACSHA1Algorithm::AuthVerify(const RTPPacketData& packet) {
    if (packet.data.size() < m_tagLength)
        return 2;
    const auto received = packet.data.last(m_tagLength);
    Digest digest;
    if (!authenticate(packet.data.first(packet.data.size() - m_tagLength), packet.index, digest))
        return -1;
    // CRYPTO_memcmp takes the same time wherever the first difference is, so timing does not
    // reveal how much of a forged tag was right.
    return CRYPTO_memcmp(digest.data(), received.data(), m_tagLength) == 0 ? 0 : 1;
}

// SRTP also authenticates the roll-over counter, which the packet does not carry; in SRTCP the index is in the data.
bool SRTPHMACSHA1Algorithm::authenticate(std::span<const uint8_t> data, uint64_t index, Digest& digest) {
    // A null key makes EVP_MAC_init start a new message with the key that newKeyedHmac has set.
    if (!m_hmac || EVP_MAC_init(m_hmac.get(), nullptr, 0, nullptr) != 1 ||
        EVP_MAC_update(m_hmac.get(), data.data(), data.size()) != 1)
        return false;
    if (m_protocol == SrtpProtocol::SRTP) {
        // Bits 16 to 47 of the index, highest byte first: index 0x00010005 gives 0, 0, 0, 1.
        const uint8_t rollOver[] = {static_cast<uint8_t>(index >> 40), static_cast<uint8_t>(index >> 32),
                                    static_cast<uint8_t>(index >> 24), static_cast<uint8_t>(index >> 16)};
        if (EVP_MAC_update(m_hmac.get(), rollOver, sizeof rollOver) != 1)
            return false;
    }
    size_t length = 0;
    return EVP_MAC_final(m_hmac.get(), digest.data(), &length, digest.size()) == 1 && length == digest.size();
}
