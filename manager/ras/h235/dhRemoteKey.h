// The other side's public value in a Diffie-Hellman exchange: for the phone, that of the call server.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <utility>

#include "manager/ras/h235/serverGroup.h"

class DHRemoteKey {
public:
    // `halfKey` is the public value, its most significant byte first. None: anybody could tell the shared secret from
    // this value, or the value is too large, or OpenSSL has failed.
    static std::optional<DHRemoteKey> fromHalfKey(std::span<const uint8_t> halfKey);

    const BIGNUM& publicValue() const { return *m_public; }

private:
    explicit DHRemoteKey(BigNumber publicValue) : m_public(std::move(publicValue)) {}

    BigNumber m_public;
};
