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

    // The side that uses the object: it decrypts what the other side has encrypted. The values begin the counters, so
    // that the two sides never use the same key stream.
    enum Side : uint8_t { PHONE = 0x36, SERVER = 0x5C };

    // Only the first 16 bytes of `key` count. With a shorter key, this object refuses to encrypt and decrypt.
    explicit AESEncrypter(const CryptoKey& key, Side side = PHONE);
    ~AESEncrypter();

    // Encrypts in place under a new random IV. None: it has failed, and the data must not be sent.
    std::optional<IV> encryptWithTimeIV(std::span<uint8_t> data) const;

    // Decrypts in place what the other side encrypted. False: it has failed, for example because the IV has another
    // length. A wrong key is not noticed.
    bool decryptWithIV(std::span<uint8_t> data, std::span<const uint8_t> iv) const;

private:
    bool EncryptData(std::span<uint8_t> data, uint8_t prefix, std::span<const uint8_t> iv) const;

    u128 m_key{};
    bool m_keyed;
    Side m_side;
};
