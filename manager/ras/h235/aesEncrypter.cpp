#include "manager/ras/h235/aesEncrypter.h"

#include <openssl/crypto.h>
#include <openssl/rand.h>

#include <algorithm>

#include "manager/encryption/aesCounterMode.h"
#include "platform/console/console.h"

AESEncrypter::AESEncrypter(const CryptoKey& key, Side side) : m_keyed(key.length() >= m_key.size()), m_side(side) {
    if (m_keyed)
        std::copy_n(key.value().begin(), m_key.size(), m_key.begin());
}

AESEncrypter::~AESEncrypter() {
    OPENSSL_cleanse(m_key.data(), m_key.size());
}

std::optional<AESEncrypter::IV> AESEncrypter::encryptWithTimeIV(std::span<uint8_t> data) const {
    IV iv;
    if (RAND_bytes(iv.data(), iv.size()) != 1) {
        printLine("Error generating OpenSSL bytes.");
        return std::nullopt;
    }
    if (!EncryptData(data, m_side, iv))
        return std::nullopt;
    return iv;
}

bool AESEncrypter::decryptWithIV(std::span<uint8_t> data, std::span<const uint8_t> iv) const {
    return iv.size() == IV().size() && EncryptData(data, m_side == PHONE ? SERVER : PHONE, iv);
}

bool AESEncrypter::EncryptData(std::span<uint8_t> data, uint8_t prefix, std::span<const uint8_t> iv) const {
    u128 counter{prefix, prefix};
    std::copy(iv.begin(), iv.end(), counter.begin() + 2);
    AesCounterMode cipher;
    return m_keyed && cipher.setKey(m_key) && cipher.apply(counter, data, data.data());
}
