// The phone's key pair for a Diffie-Hellman exchange with the call server, and the random value that the phone adds to
// it.
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <span>
#include <vector>

#include "manager/ras/h235/serverGroup.h"

// The phone's random value and then the call server's. Session keys are made from these and a master key.
using SessionMaterial = std::array<uint8_t, 8>;

class DHLocalKey {
public:
    using RandomValue = std::array<uint8_t, 4>;

    // Makes a new key pair and a random value. None when OpenSSL fails: the key exchange must end.
    static std::optional<DHLocalKey> generate();

    const RandomValue& copyLow4() const { return m_random; }  // the random value, which is no part of a key
    bool randomize();  // draws a new random value for the same keys; false when OpenSSL fails

    // Joins both random values. The server's must have at least 4 bytes, of which the first 4 count; otherwise none.
    std::optional<SessionMaterial> materialWith(std::span<const uint8_t> remoteRandom) const;

    std::vector<uint8_t> publicValue() const;  // up to 128 bytes. The phone sends them only encrypted, as an EKEKey

private:
    friend class SharedSecret;

    DHLocalKey() = default;

    BigNumber m_private;
    BigNumber m_public;
    RandomValue m_random{};
};
