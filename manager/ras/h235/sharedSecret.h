// The secret that a Diffie-Hellman exchange gives to phone and call server. It is wiped from memory when the object is
// destroyed.
#pragma once

#include <array>
#include <cstdint>
#include <optional>

#include "manager/ras/h235/dhLocalKey.h"
#include "manager/ras/h235/dhRemoteKey.h"

class SharedSecret {
public:
    using Bytes = std::array<uint8_t, dhGroupBytes(SERVER_GROUP)>;  // with zeros in front of a shorter number

    // None when OpenSSL fails: the key exchange must end.
    static std::optional<SharedSecret> compute(const DHLocalKey& local, const DHRemoteKey& remote);

    explicit SharedSecret(const Bytes& bytes) : m_bytes(bytes) {}
    ~SharedSecret();
    SharedSecret(const SharedSecret&) = default;
    SharedSecret& operator=(const SharedSecret&) = default;

    const Bytes& value() const { return m_bytes; }

private:
    Bytes m_bytes;
};
