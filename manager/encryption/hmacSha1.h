// HMAC-SHA1 with a key that is set once and used for many messages.
#pragma once

#include <array>

#include "manager/encryption/hmac.h"

class HmacSha1 {
public:
    using Digest = std::array<uint8_t, 20>;

    // Returns false if the key is empty or OpenSSL fails; the previous key then stays.
    bool setKey(std::span<const uint8_t> key) { return m_hmac.setKey("SHA1", key); }

    // Hashes the parts one after the other. Returns false if no key is set or OpenSSL fails.
    bool compute(std::initializer_list<std::span<const uint8_t>> parts, Digest& digest) {
        return m_hmac.compute(parts, digest);
    }

private:
    Hmac m_hmac;
};
