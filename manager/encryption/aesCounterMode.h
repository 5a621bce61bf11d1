// AES-128 in counter mode. The key is set once; each packet has its own counter block.
#pragma once

#include <openssl/evp.h>

#include <memory>
#include <span>

#include "manager/encryption/u128.h"

class AesCounterMode {
public:
    bool setKey(const u128& key);  // returns false if OpenSSL fails; the previous key then stays
    bool keyed() const { return m_context != nullptr; }

    // Encrypts or decrypts `in`, starting with this counter block. `out` may be `in`. Returns false if no key is set or
    // OpenSSL fails.
    bool apply(const u128& counter, std::span<const uint8_t> in, uint8_t* out);

private:
    struct Free {
        void operator()(EVP_CIPHER_CTX* context) const { EVP_CIPHER_CTX_free(context); }
    };
    std::unique_ptr<EVP_CIPHER_CTX, Free> m_context;
};
