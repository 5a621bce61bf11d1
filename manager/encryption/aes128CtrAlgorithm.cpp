/*
 * Encrypts and decrypts packet data with a key stream that depends on the session key, the session
 * salt, the SSRC and the packet index. setKey derives the session key and salt, and Encrypt
 * combines the salt with the packet's numbers into the first counter block for AesCounterMode.
 * Under one key, a pair of SSRC and index must not be used for two different packets, since both
 * would get the same key stream.
 */
#include "manager/encryption/aes128CtrAlgorithm.h"

#include <openssl/crypto.h>

#include <algorithm>

#include "platform/console/console.h"

int AES128CTRAlgorithm::setKey(std::span<const uint8_t> masterKey, std::span<const uint8_t> masterSalt,
                               SrtpProtocol protocol) {
    if (masterKey.size() != SRTP_KEY_LENGTH || (!masterSalt.empty() && masterSalt.size() != SRTP_SALT_LENGTH))
        return 2;
    printLine("\n%s: ", protocol == SrtpProtocol::SRTP ? "SRTP" : "SRTCP");
    u128 key;
    SrtpSalt salt{};
    std::copy(masterKey.begin(), masterKey.end(), key.begin());
    std::copy(masterSalt.begin(), masterSalt.end(), salt.begin());

    u128 sessionKey;
    SrtpSalt sessionSalt;
    // The new key goes into a local cipher first, so that a failure at any step leaves m_cipher
    // and m_salt as a matching pair.
    AesCounterMode cipher;
    const bool derived = deriveSrtpSessionKey(key, salt, protocol, SrtpSessionKey::ENCRYPTION, sessionKey) &&
                         deriveSrtpSessionKey(key, salt, protocol, SrtpSessionKey::SALT, sessionSalt) &&
                         cipher.setKey(sessionKey);
    OPENSSL_cleanse(key.data(), key.size());
    OPENSSL_cleanse(sessionKey.data(), sessionKey.size());
    if (!derived) {
        printLine("AES128CTRAlgorithm::setKey error - no session key");
        return 1;
    }
    m_cipher = std::move(cipher);
    m_salt = sessionSalt;
    return 0;
}

int AES128CTRAlgorithm::Encrypt(uint8_t* out, const RTPPacketData& packet) {
    if (!packet.data.data() || !m_cipher.keyed()) {
        printLine("AES128CTRAlgorithm::Encrypt error - Input data not valid");
        return 1;
    }
    // Session salt in the upper 112 bits, XORed with the SSRC above the 48-bit index; the lowest 16 bits count blocks.
    u128 counter{};
    std::copy(m_salt.begin(), m_salt.end(), counter.begin());
    for (int byte = 0; byte < 4; ++byte)
        counter[7 - byte] ^= static_cast<uint8_t>(packet.ssrc >> (8 * byte));
    // The index fills bytes 8 to 13, highest byte first: 0x00010005 changes byte 11 by 1 and byte
    // 13 by 5. Bytes 14 and 15 stay 0 for the block count.
    for (int byte = 0; byte < 6; ++byte)
        counter[13 - byte] ^= static_cast<uint8_t>(packet.index >> (8 * byte));
    return m_cipher.apply(counter, packet.data, out) ? 0 : 1;
}
