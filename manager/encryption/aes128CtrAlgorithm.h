// The SRTP cipher: AES-128 in counter mode (RFC 3711).
#pragma once

#include "manager/encryption/aesCounterMode.h"
#include "manager/encryption/encrypter.h"

class AES128CTRAlgorithm : public Encrypter {
public:
    // 0, or 2 when the key has not 16 bytes or a salt is given that has not 14; the former keys then stay. Without a
    // salt it counts as zero.
    int setKey(std::span<const uint8_t> masterKey, std::span<const uint8_t> masterSalt, SrtpProtocol protocol) override;

    // 0, or 1 for a packet without data and before a key is set.
    int Encrypt(uint8_t* out, const RTPPacketData& packet) override;
    int Decrypt(uint8_t* out, const RTPPacketData& packet) override { return Encrypt(out, packet); }

private:
    AesCounterMode m_cipher;
    SrtpSalt m_salt{};  // of the session
};
