// AES-128 in counter mode: keyed once, then given a counter block of its own for every packet.
#pragma once

#include <openssl/evp.h>

#include <memory>
#include <span>

#include "manager/encryption/u128.h"

class AesCounterMode {
public:
    bool setKey(const u128& key);
    bool keyed() const { return m_context != nullptr; }

    // XORs the key stream that begins at the counter block into the data. Encrypts and decrypts; out may be in.
    bool apply(const u128& counter, std::span<const uint8_t> in, uint8_t* out);

private:
    struct Free {
        void operator()(EVP_CIPHER_CTX* context) const { EVP_CIPHER_CTX_free(context); }
    };
    std::unique_ptr<EVP_CIPHER_CTX, Free> m_context;
};
