// The phone's half of a Diffie-Hellman exchange with the call server, and the random value that goes with it.
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <span>
#include <vector>

#include "manager/ras/h235/serverGroup.h"

// What session keys are derived from, beside the master key: the phone's random value, then the call server's.
using SessionMaterial = std::array<uint8_t, 8>;

class DHLocalKey {
public:
    using RandomValue = std::array<uint8_t, 4>;

    // A new key pair. None when OpenSSL fails: the exchange ends there.
    static std::optional<DHLocalKey> generate();

    const RandomValue& copyLow4() const { return m_random; }
    bool randomize();  // a new random value; false when there is none

    // With the first 4 bytes of the random value that the call server answered; none when it has fewer.
    std::optional<SessionMaterial> materialWith(std::span<const uint8_t> remoteRandom) const;

    std::vector<uint8_t> publicValue() const;  // 128 bytes, or fewer when its top bytes are zero

private:
    friend class SharedSecret;

    DHLocalKey() = default;

    BigNumber m_private;
    BigNumber m_public;
    RandomValue m_random{};
};
