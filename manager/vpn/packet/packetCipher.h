// The cipher of ESP: CBC with a vector of its own for each packet, in place.
#pragma once

#include <openssl/evp.h>

#include <memory>

#include "manager/vpn/ike/ipsecSas.h"
#include "platform/octets/octetReader.h"

class PacketCipher {
public:
    enum Direction { DECRYPT = 0, ENCRYPT = 1 };

    bool setKey(EspCipher cipher, const Octets& key, Direction direction);  // false: no such key

    size_t vectorOctets() const { return m_vectorOctets; }
    size_t blockOctets() const { return m_vectorOctets == 0 ? 4 : m_vectorOctets; }  // ESP pads to four at least

    bool apply(OctetView vector, std::span<uint8_t> whole);  // blocks

private:
    struct Free {
        void operator()(EVP_CIPHER_CTX* context) const { EVP_CIPHER_CTX_free(context); }
    };
    std::unique_ptr<EVP_CIPHER_CTX, Free> m_context;  // none: the null cipher
    size_t m_vectorOctets = 0;
};
