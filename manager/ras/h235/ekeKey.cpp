#include "manager/ras/h235/ekeKey.h"

std::optional<EKEKey> EKEKey::encrypt(const DHLocalKey& key, std::string_view password) {
    const std::span passwordBytes(reinterpret_cast<const uint8_t*>(password.data()), password.size());
    const AESEncrypter encrypter(CryptoKey::sha1Of(passwordBytes));

    EKEKey encrypted;
    encrypted.m_key = key.publicValue();
    const auto iv = encrypter.encryptWithTimeIV(encrypted.m_key);
    if (!iv)
        return std::nullopt;
    encrypted.m_iv = *iv;
    return encrypted;
}
