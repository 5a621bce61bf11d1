// The SRTP cipher: AES-128 in counter mode (RFC 3711).
#pragma once

#include "manager/encryption/aesCounterMode.h"
#include "manager/encryption/encrypter.h"

class AES128CTRAlgorithm : public Encrypter {
public:
    // 0 on success. Otherwise the former keys stay. 1: OpenSSL has failed. 2: the key does not have 16 bytes, or the
    // salt neither 14 nor 0. An empty salt counts as 14 zeros.
    int setKey(std::span<const uint8_t> masterKey, std::span<const uint8_t> masterSalt, SrtpProtocol protocol) override;

    // 0 on success. 1: `packet.data` is a null span, no key is set, or OpenSSL has failed.
    int Encrypt(uint8_t* out, const RTPPacketData& packet) override;
    int Decrypt(uint8_t* out, const RTPPacketData& packet) override { return Encrypt(out, packet); }

private:
    AesCounterMode m_cipher;
    SrtpSalt m_salt{};  // the session's salt
};
