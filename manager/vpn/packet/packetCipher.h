// Encrypts or decrypts the packets of one SA in place, in CBC mode. Each packet has its own initialisation vector (IV).
#pragma once

#include <openssl/evp.h>

#include <memory>

#include "manager/vpn/ike/ipsecSas.h"
#include "platform/octets/octetReader.h"

class PacketCipher {
public:
    enum Direction { DECRYPT = 0, ENCRYPT = 1 };

    // Returns false if the key has a wrong length or OpenSSL fails.
    bool setKey(EspCipher cipher, const Octets& key, Direction direction);

    size_t ivLength() const { return m_ivLength; }                         // 0 for the null cipher
    size_t blockSize() const { return m_ivLength == 0 ? 4 : m_ivLength; }  // at least 4, as ESP requires

    // The size of `blocks` must be a multiple of blockSize(). Returns false if OpenSSL fails.
    bool apply(OctetView iv, std::span<uint8_t> blocks);

private:
    struct Free {
        void operator()(EVP_CIPHER_CTX* context) const { EVP_CIPHER_CTX_free(context); }
    };
    std::unique_ptr<EVP_CIPHER_CTX, Free> m_context;  // nullptr for the null cipher, which changes nothing
    size_t m_ivLength = 0;
};
