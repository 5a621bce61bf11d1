// Encrypts and decrypts the body of an IKE message. `nextIv` is its last encrypted block, which is the IV for the next
// message of the exchange in either direction.
#pragma once

#include "manager/vpn/ike/ikeTunnel.h"
#include "platform/octets/octetReader.h"

constexpr size_t blockSize(IkeCipher cipher) {
    return cipher == IkeCipher::aes ? 16 : 8;
}
constexpr size_t keyBytes(const Phase1Proposal& agreed) {
    return agreed.cipher == IkeCipher::aes ? agreed.keyBytes : agreed.cipher == IkeCipher::des ? 8 : 24;
}

struct CipherText {
    Octets octets;
    Octets nextIv;
};
struct PlainText {
    Octets octets;  // with the padding
    Octets nextIv;
};

// Pads the last block with zeros. Returns std::nullopt if the body is empty, if key or IV has the wrong length, or if
// OpenSSL fails.
std::optional<CipherText> encryptBody(IkeCipher cipher, OctetView key, OctetView iv, OctetView body);
// Returns std::nullopt if the body has fewer than two blocks or an incomplete one, if key or IV has the wrong length,
// or if OpenSSL fails.
std::optional<PlainText> decryptBody(IkeCipher cipher, OctetView key, OctetView iv, OctetView body);
