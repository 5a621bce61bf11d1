#include "manager/ras/h235/cryptoKey.h"

#include <openssl/crypto.h>
#include <openssl/sha.h>

#include <algorithm>

CryptoKey::CryptoKey(std::span<const uint8_t> bytes) : m_length(std::min(bytes.size(), MAX_LENGTH)) {
    std::copy_n(bytes.begin(), m_length, m_bytes.begin());
}

CryptoKey CryptoKey::sha1Of(std::span<const uint8_t> secret) {
    static_assert(SHA_DIGEST_LENGTH == MAX_LENGTH);
    CryptoKey key;
    if (SHA1(secret.data(), secret.size(), key.m_bytes.data()))
        key.m_length = SHA_DIGEST_LENGTH;
    return key;
}

CryptoKey::~CryptoKey() {
    OPENSSL_cleanse(m_bytes.data(), m_bytes.size());
}
