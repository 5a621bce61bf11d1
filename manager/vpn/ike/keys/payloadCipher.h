// Encrypts what follows the header of a message. Each message goes on where the last of its exchange ended.
#pragma once

#include "manager/vpn/ike/ikeTunnel.h"
#include "platform/octets/octetReader.h"

constexpr size_t blockOctets(IkeCipher cipher) {
    return cipher == IkeCipher::aes ? 16 : 8;
}
constexpr size_t keyOctets(const Phase1Offer& agreed) {
    return agreed.cipher == IkeCipher::aes ? agreed.keyOctets : agreed.cipher == IkeCipher::des ? 8 : 24;
}

struct CipherText {
    Octets octets;
    Octets nextIv;
};
struct PlainText {
    Octets octets;  // with the padding
    Octets nextIv;
};

// The cipher comes from the key's length and the block's. None when OpenSSL fails.
std::optional<CipherText> encryptBody(IkeCipher cipher, OctetView key, OctetView iv, OctetView body);
// None also for less than two blocks, and for a part of one.
std::optional<PlainText> decryptBody(IkeCipher cipher, OctetView key, OctetView iv, OctetView body);
