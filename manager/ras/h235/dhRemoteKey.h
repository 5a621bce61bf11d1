// The peer's public value in a Diffie-Hellman exchange. The phone's peer is the call server.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <utility>

#include "manager/ras/h235/serverGroup.h"

class DHRemoteKey {
public:
    // `halfKey` is the public value in big-endian order. Returns std::nullopt if the value is too large, if it would
    // make the shared secret predictable, or if OpenSSL fails.
    static std::optional<DHRemoteKey> fromHalfKey(std::span<const uint8_t> halfKey);

    const BIGNUM& publicValue() const { return *m_public; }

private:
    explicit DHRemoteKey(BigNumber publicValue) : m_public(std::move(publicValue)) {}

    BigNumber m_public;
};
