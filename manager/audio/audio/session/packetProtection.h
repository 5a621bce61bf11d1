// Encrypts or decrypts the packets of one direction of a stream: with SRTP, with AES alone, or not at all. An unknown
// MediaSuite is treated as no encryption. Not thread-safe.
#pragma once

#include <memory>

#include "manager/audio/audio/session/packetSlot.h"
#include "manager/encryption/createCryptoContexts.h"
#include "manager/encryption/encrypter.h"
#include "manager/encryption/hmacAuthenticater.h"

class CryptoContext;

class PacketProtection {
public:
    // For SRTP, `crypto` must have been completed by CreateCryptoContexts(); otherwise the packets are protected by AES
    // alone. If an earlier session received the same stream, `resumeAfter` is its last position(), since packets do not
    // contain the rollover counter.
    explicit PacketProtection(const MediaCryptoParams& crypto, std::optional<PacketPosition> resumeAfter = {});
    // Returns the highest index of the received stream so far, including earlier sessions, or std::nullopt if no packet
    // has arrived yet.
    std::optional<PacketPosition> position() const { return m_position; }

    // Both change the packet in place. `header` is the header of this packet. They return false if the packet must be
    // dropped.
    bool protect(AudioPacketSlot& packet, const RtpHeader& header);
    bool unprotect(AudioPacketSlot& packet, const RtpHeader& header);

private:
    void useCipher(OctetView key, OctetView salt);
    void useKeysOf(const CryptoContext& context);
    bool protectSrtp(AudioPacketSlot& packet, const RtpHeader& header, CryptoContext& context);
    bool unprotectSrtp(AudioPacketSlot& packet, const RtpHeader& header, CryptoContext& context);
    // Returns the packet's index, or std::nullopt if the packet is forged or a replay.
    std::optional<uint64_t> authenticate(const AudioPacketSlot& packet, const RtpHeader& header,
                                         CryptoContext& context);
    int64_t firstIndexOf(const RtpHeader& header) const;
    uint64_t updateIndex(const RtpHeader& header);
    void advanceTo(PacketPosition position);
    bool applyCipher(AudioPacketSlot& packet, const RtpHeader& header, uint64_t index);
    bool fail(const char* reason);

    const uint32_t m_contextId;            // 0: no SRTP
    const uint8_t m_encryptedPayloadType;  // without SRTP, received packets of other types are not decrypted
    std::unique_ptr<Encrypter> m_cipher;   // nullptr if the packets are not encrypted
    std::unique_ptr<HMACAuthenticater> m_authenticater;  // nullptr if the packets are not authenticated
    bool m_hasValidKeys = true;  // also true without encryption; if false, every packet is dropped
    bool m_failureLogged = false;

    std::optional<PacketPosition> m_position;  // the highest index so far
    bool m_hasStarted = false;                 // m_position is from this session, not from `resumeAfter`
};
