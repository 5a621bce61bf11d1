// Encrypts and decrypts the data between the phone and its call server with AES-128 in counter mode. Thread-safe.
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <span>

#include "manager/encryption/u128.h"
#include "manager/ras/h235/cryptoKey.h"

class AESEncrypter {
public:
    using IV = std::array<uint8_t, 12>;  // must be sent with the data

    // The side that uses the object. Each side's value is the prefix of its AES counters, so that the two sides never
    // use the same key stream.
    enum Side : uint8_t { PHONE = 0x36, SERVER = 0x5C };

    // Uses the first 16 bytes of `key`. With a shorter key, encryption and decryption always fail.
    explicit AESEncrypter(const CryptoKey& key, Side side = PHONE);
    ~AESEncrypter();

    // Encrypts in place. Despite the name, the IV is random, and does not depend on the time. Returns std::nullopt on
    // failure; the data must not be sent then.
    std::optional<IV> encryptWithTimeIV(std::span<uint8_t> data) const;

    // Decrypts in place data from the other side. Returns false on failure, for example if the IV has the wrong length.
    // Does not detect a wrong key.
    bool decryptWithIV(std::span<uint8_t> data, std::span<const uint8_t> iv) const;

private:
    bool EncryptData(std::span<uint8_t> data, uint8_t prefix, std::span<const uint8_t> iv) const;

    u128 m_key{};
    bool m_keyed;
    Side m_side;
};
