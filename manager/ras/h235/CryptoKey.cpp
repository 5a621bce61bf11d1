#include "manager/ras/h235/CryptoKey.h"

#include <openssl/crypto.h>

#include <algorithm>

CryptoKey::CryptoKey(std::span<const uint8_t> bytes) : m_length(std::min(bytes.size(), MAX_LENGTH)) {
    std::copy_n(bytes.begin(), m_length, m_bytes.begin());
}

CryptoKey::~CryptoKey() {
    OPENSSL_cleanse(m_bytes.data(), m_bytes.size());
}
