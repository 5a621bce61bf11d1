// The cipher and authenticator of one direction of a stream: SRTP, AES alone, or none. For one task.
//
// What is to be protected and cannot be is dropped, never passed in the clear. That is logged once.
#pragma once

#include <memory>

#include "manager/audio/audio/session/packetSlot.h"
#include "manager/encryption/createCryptoContexts.h"
#include "manager/encryption/encrypter.h"
#include "manager/encryption/hmacAuthenticater.h"

class CryptoContext;

class PacketProtection {
public:
    explicit PacketProtection(const MediaCryptoParams& crypto);

    // Each works in place. The header is the packet's. False: it must be dropped.
    bool protect(AudioPacketSlot& packet, const RtpHeader& header);
    bool unprotect(AudioPacketSlot& packet, const RtpHeader& header);

private:
    void useCipher(OctetView key, OctetView salt);
    void useKeysOf(const CryptoContext& context);
    bool protectSrtp(AudioPacketSlot& packet, const RtpHeader& header, CryptoContext& context);
    bool unprotectSrtp(AudioPacketSlot& packet, const RtpHeader& header, CryptoContext& context);
    std::optional<uint64_t> genuineIndex(const AudioPacketSlot& packet, const RtpHeader& header,
                                         CryptoContext& context);
    uint64_t followIndex(const RtpHeader& header);
    bool applyCipher(AudioPacketSlot& packet, const RtpHeader& header, uint64_t index);
    bool fail(const char* reason);

    const uint32_t m_contextId;  // 0: no SRTP
    const uint8_t m_encryptedPayloadType;
    std::unique_ptr<Encrypter> m_cipher;                 // null: none is asked for
    std::unique_ptr<HMACAuthenticater> m_authenticater;  // likewise
    bool m_keyed = true;
    bool m_failureLogged = false;

    // Without SRTP, whose context keeps them.
    std::optional<uint32_t> m_ssrc;
    int64_t m_highestIndex = 0;
};
