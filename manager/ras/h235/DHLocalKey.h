// The phone's half of a Diffie-Hellman exchange with the call server, in the 1024-bit group of RFC 2409, and the random
// value that goes with it.
#pragma once

#include <openssl/bn.h>

#include <array>
#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <vector>

class DHLocalKey {
public:
    static constexpr size_t SECRET_LENGTH = 128;
    using RandomValue = std::array<uint8_t, 4>;
    using Secret = std::array<uint8_t, SECRET_LENGTH>;

    // A new key pair. None when OpenSSL fails: the exchange ends there.
    static std::optional<DHLocalKey> generate();

    const RandomValue& copyLow4() const { return m_random; }
    bool randomize();  // a new random value; false when there is none

    std::vector<uint8_t> publicValue() const;  // 128 bytes, or fewer when its top bytes are zero

    // What both sides come to share. None for a public value that would make the secret known to others.
    std::optional<Secret> sharedSecret(std::span<const uint8_t> remotePublicValue) const;

private:
    struct Free {
        void operator()(BIGNUM* number) const { BN_clear_free(number); }
    };
    using Number = std::unique_ptr<BIGNUM, Free>;

    DHLocalKey() = default;

    Number m_private;
    Number m_public;
    RandomValue m_random{};
};
