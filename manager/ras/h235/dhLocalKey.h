// The phone's key pair for a Diffie-Hellman exchange with the call server, and the phone's nonce for the session keys.
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <span>
#include <vector>

#include "manager/ras/h235/serverGroup.h"

// The phone's nonce, followed by the call server's. The session keys are derived from both nonces and a master key.
using SessionMaterial = std::array<uint8_t, 8>;

class DHLocalKey {
public:
    using Nonce = std::array<uint8_t, 4>;

    // Generates a key pair and a nonce. Returns std::nullopt if OpenSSL fails.
    static std::optional<DHLocalKey> generate();

    const Nonce& copyLow4() const { return m_nonce; }  // the nonce, which is not part of the key
    bool randomize();  // generates a new nonce for the same keys; returns false if OpenSSL fails

    // Concatenates both nonces. Uses only the first 4 bytes of the server's, and returns std::nullopt if it is shorter.
    std::optional<SessionMaterial> materialWith(std::span<const uint8_t> remoteNonce) const;

    // Up to 128 bytes. The phone only sends it after encryption with the user's password (ekeKey.h).
    std::vector<uint8_t> publicValue() const;

private:
    friend class SharedSecret;

    DHLocalKey() = default;

    BigNumber m_private;
    BigNumber m_public;
    Nonce m_nonce{};
};
