// Encrypts what the phone sends to its call server, and decrypts what comes from it, by AES-128 in counter mode. Any
// task may use an object of this class at any time.
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <span>

#include "manager/encryption/u128.h"
#include "manager/ras/h235/cryptoKey.h"

class AESEncrypter {
public:
    using IV = std::array<uint8_t, 12>;  // must be sent along with the data

    // Who uses the object. It encrypts as this side, and decrypts what the other side has encrypted. Both sides have
    // the same key, but each begins its counter with another byte, so their key streams differ.
    enum Side : uint8_t { PHONE = 0x36, SERVER = 0x5C };

    // `key` must have at least 16 bytes, of which the first 16 count. With a shorter one this object refuses
    // everything.
    explicit AESEncrypter(const CryptoKey& key, Side side = PHONE);
    ~AESEncrypter();

    // Encrypts in place under a new random IV. None when there is no random value or no key: the data must not be sent.
    std::optional<IV> encryptWithTimeIV(std::span<uint8_t> data) const;

    // Decrypts in place what the other side encrypted. False when the IV has another length or there is no key.
    bool decryptWithIV(std::span<uint8_t> data, std::span<const uint8_t> iv) const;

private:
    bool EncryptData(std::span<uint8_t> data, uint8_t prefix, std::span<const uint8_t> iv) const;

    u128 m_key{};
    bool m_keyed;
    Side m_side;
};
