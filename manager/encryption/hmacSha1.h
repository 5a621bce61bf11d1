// HMAC-SHA1 with a key that is set once and used for many messages.
#pragma once

#include <openssl/evp.h>

#include <array>
#include <cstdint>
#include <initializer_list>
#include <memory>
#include <span>

class HmacSha1 {
public:
    using Digest = std::array<uint8_t, 20>;

    bool setKey(std::span<const uint8_t> key);

    // Over the parts as if they lay in a row. False without a key and when OpenSSL fails.
    bool compute(std::initializer_list<std::span<const uint8_t>> parts, Digest& digest);

private:
    struct Free {
        void operator()(EVP_MAC_CTX* context) const { EVP_MAC_CTX_free(context); }
    };
    std::unique_ptr<EVP_MAC_CTX, Free> m_context;
};
