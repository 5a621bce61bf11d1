// The SRTP cipher: AES-128 in counter mode (RFC 3711).
#pragma once

#include "manager/encryption/aesCounterMode.h"
#include "manager/encryption/encrypter.h"

class AES128CTRAlgorithm : public Encrypter {
public:
    // Returns 0 on success; otherwise the previous keys stay. Returns 1 if OpenSSL fails, and 2 if the key does not
    // have 16 bytes or the salt has neither 14 nor 0. An empty salt is treated as 14 zero bytes.
    int setKey(std::span<const uint8_t> masterKey, std::span<const uint8_t> masterSalt, SrtpProtocol protocol) override;

    // Returns 0 on success, and 1 if `packet.data` is a null span, no key is set, or OpenSSL fails.
    int Encrypt(uint8_t* out, const RTPPacketData& packet) override;
    int Decrypt(uint8_t* out, const RTPPacketData& packet) override { return Encrypt(out, packet); }

private:
    AesCounterMode m_cipher;
    SrtpSalt m_salt{};  // the session's salt
};
