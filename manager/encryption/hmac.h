// A keyed hash (RFC 2104) whose key is set once and used for many messages.
#pragma once

#include <openssl/evp.h>

#include <cstdint>
#include <initializer_list>
#include <memory>
#include <span>

class Hmac {
public:
    // `hash` is "MD5" or "SHA1". Returns false if the key is empty or OpenSSL fails; the previous key then stays.
    bool setKey(const char* hash, std::span<const uint8_t> key);

    // Hashes the parts one after the other. Returns false if no key is set, `digest` does not have the size of the
    // hash, or OpenSSL fails.
    bool compute(std::initializer_list<std::span<const uint8_t>> parts, std::span<uint8_t> digest);

private:
    struct Free {
        void operator()(EVP_MAC_CTX* context) const { EVP_MAC_CTX_free(context); }
    };
    std::unique_ptr<EVP_MAC_CTX, Free> m_context;
};
