// The phone's key pair for a Diffie-Hellman exchange with the call server, and the phone's random value for the session
// keys.
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <span>
#include <vector>

#include "manager/ras/h235/serverGroup.h"

// The phone's random value, followed by the call server's. Session keys are derived from these and a master key.
using SessionMaterial = std::array<uint8_t, 8>;

class DHLocalKey {
public:
    using RandomValue = std::array<uint8_t, 4>;

    // Generates a key pair and a random value. Returns std::nullopt if OpenSSL fails.
    static std::optional<DHLocalKey> generate();

    const RandomValue& copyLow4() const { return m_random; }  // the random value, which is not part of a key
    bool randomize();  // generates a new random value for the same keys; returns false if OpenSSL fails

    // Concatenates both random values, of which only the first 4 bytes are used. Returns std::nullopt if the server's
    // value is shorter.
    std::optional<SessionMaterial> materialWith(std::span<const uint8_t> remoteRandom) const;

    std::vector<uint8_t> publicValue() const;  // up to 128 bytes; only sent in encrypted form, as an EKEKey

private:
    friend class SharedSecret;

    DHLocalKey() = default;

    BigNumber m_private;
    BigNumber m_public;
    RandomValue m_random{};
};
