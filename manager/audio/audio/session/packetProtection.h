// Encrypts or decrypts the packets of one direction of a stream: by SRTP, by AES alone, or not at all. An unknown
// MediaSuite counts as no encryption. The class has no lock.
#pragma once

#include <memory>

#include "manager/audio/audio/session/packetSlot.h"
#include "manager/encryption/createCryptoContexts.h"
#include "manager/encryption/encrypter.h"
#include "manager/encryption/hmacAuthenticater.h"

class CryptoContext;

class PacketProtection {
public:
    // For SRTP, CreateCryptoContexts() must have completed `crypto`; otherwise AES alone protects the packets. If an
    // earlier session received the same stream, `leftAt` is its last position(): no packet tells how often the sequence
    // number has rolled over.
    explicit PacketProtection(const MediaCryptoParams& crypto, std::optional<PacketPosition> leftAt = {});
    // The highest index of the received stream so far, earlier sessions included. None: no packet has come yet.
    std::optional<PacketPosition> position() const { return m_position; }

    // Each changes the packet in place; `header` is that of the packet. False: the packet must be dropped.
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
    uint64_t updateIndex(const RtpHeader& header);
    void advanceTo(PacketPosition position);
    bool applyCipher(AudioPacketSlot& packet, const RtpHeader& header, uint64_t index);
    bool fail(const char* reason);

    const uint32_t m_contextId;            // 0: no SRTP
    const uint8_t m_encryptedPayloadType;  // without SRTP, received packets of other types are played as they are
    std::unique_ptr<Encrypter> m_cipher;   // null: the packets are not encrypted
    std::unique_ptr<HMACAuthenticater> m_authenticater;  // null: the packets are not authenticated
    bool m_keyed = true;                                 // false: the keys are unusable, and every packet is dropped
    bool m_failureLogged = false;

    std::optional<PacketPosition> m_position;  // the highest index so far
    bool m_hasFollowed = false;                // m_position is of this session, and not from `leftAt`
};
