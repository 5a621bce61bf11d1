// A keyed hash (RFC 2104) whose key is set once and used for many messages.
#pragma once

#include <openssl/evp.h>

#include <cstdint>
#include <initializer_list>
#include <memory>
#include <span>

class Hmac {
public:
    // `hash` is "MD5" or "SHA1". False: the key is empty, or OpenSSL has failed; the former key stays.
    bool setKey(const char* hash, std::span<const uint8_t> key);

    // Hashes the parts one after the other. False: there is no key, `digest` does not have the size of the hash, or
    // OpenSSL has failed.
    bool compute(std::initializer_list<std::span<const uint8_t>> parts, std::span<uint8_t> digest);

private:
    struct Free {
        void operator()(EVP_MAC_CTX* context) const { EVP_MAC_CTX_free(context); }
    };
    std::unique_ptr<EVP_MAC_CTX, Free> m_context;
};
