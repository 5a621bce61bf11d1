// Encrypts and decrypts what follows the header of an IKE message. `nextIv` is the last encrypted block of the message:
// the IV for the next message of the same exchange, from either side.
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

// Fills the last block up with zeros. None: the body is empty, the key or the IV has a wrong length, or OpenSSL has
// failed.
std::optional<CipherText> encryptBody(IkeCipher cipher, OctetView key, OctetView iv, OctetView body);
// None: the body has fewer than two blocks or an incomplete one, the key or the IV has a wrong length, or OpenSSL has
// failed.
std::optional<PlainText> decryptBody(IkeCipher cipher, OctetView key, OctetView iv, OctetView body);
