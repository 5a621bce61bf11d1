#include "manager/ras/h235/EKEKey.h"

#include <openssl/sha.h>

std::optional<EKEKey> EKEKey::encrypt(const DHLocalKey& key, std::string_view password) {
    uint8_t digest[SHA_DIGEST_LENGTH];
    SHA1(reinterpret_cast<const uint8_t*>(password.data()), password.size(), digest);
    const AESEncrypter encrypter{CryptoKey(digest)};

    EKEKey encrypted;
    encrypted.m_key = key.publicValue();
    const auto iv = encrypter.encryptWithTimeIV(encrypted.m_key);
    if (!iv)
        return std::nullopt;
    encrypted.m_iv = *iv;
    return encrypted;
}
