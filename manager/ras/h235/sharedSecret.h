// The shared secret of a Diffie-Hellman exchange between the phone and the call server. The destructor wipes it from
// memory.
#pragma once

#include <array>
#include <cstdint>
#include <optional>

#include "manager/ras/h235/dhLocalKey.h"
#include "manager/ras/h235/dhRemoteKey.h"

class SharedSecret {
public:
    using Bytes = std::array<uint8_t, dhGroupBytes(SERVER_GROUP)>;  // padded with leading zeros

    // Returns std::nullopt if OpenSSL fails.
    static std::optional<SharedSecret> compute(const DHLocalKey& local, const DHRemoteKey& remote);

    explicit SharedSecret(const Bytes& bytes) : m_bytes(bytes) {}
    ~SharedSecret();
    SharedSecret(const SharedSecret&) = default;
    SharedSecret& operator=(const SharedSecret&) = default;

    const Bytes& value() const { return m_bytes; }

private:
    Bytes m_bytes;
};
