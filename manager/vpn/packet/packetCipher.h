// Encrypts or decrypts the packets of one SA in place. Each packet has an initialisation vector of its own (CBC).
#pragma once

#include <openssl/evp.h>

#include <memory>

#include "manager/vpn/ike/ipsecSas.h"
#include "platform/octets/octetReader.h"

class PacketCipher {
public:
    enum Direction { DECRYPT = 0, ENCRYPT = 1 };

    // False: the key has a wrong length, or OpenSSL has failed.
    bool setKey(EspCipher cipher, const Octets& key, Direction direction);

    size_t vectorOctets() const { return m_vectorOctets; }                         // 0 for the null cipher
    size_t blockSize() const { return m_vectorOctets == 0 ? 4 : m_vectorOctets; }  // at least four: ESP wants that

    // The size of `blocks` must be a multiple of blockSize(). False: OpenSSL has failed.
    bool apply(OctetView vector, std::span<uint8_t> blocks);

private:
    struct Free {
        void operator()(EVP_CIPHER_CTX* context) const { EVP_CIPHER_CTX_free(context); }
    };
    std::unique_ptr<EVP_CIPHER_CTX, Free> m_context;  // null: the null cipher, which changes nothing
    size_t m_vectorOctets = 0;
};
