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
    // No packet tells its roll-overs: who takes a stream up again must know where he has left it.
    explicit PacketProtection(const MediaCryptoParams& crypto, std::optional<PacketPosition> leftAt = {});
    std::optional<PacketPosition> position() const { return m_position; }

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
    int64_t firstIndexOf(const RtpHeader& header) const;
    uint64_t followIndex(const RtpHeader& header);
    void advanceTo(PacketPosition position);
    bool applyCipher(AudioPacketSlot& packet, const RtpHeader& header, uint64_t index);
    bool fail(const char* reason);

    const uint32_t m_contextId;  // 0: no SRTP
    const uint8_t m_encryptedPayloadType;
    std::unique_ptr<Encrypter> m_cipher;                 // null: none is asked for
    std::unique_ptr<HMACAuthenticater> m_authenticater;  // likewise
    bool m_keyed = true;
    bool m_failureLogged = false;

    std::optional<PacketPosition> m_position;  // the furthest
    bool m_hasFollowed = false;                // else that is where an earlier stream was left
};
