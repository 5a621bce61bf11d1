// Creates the SRTP and SRTCP contexts for one direction of a call from the media keys that the call server has sent.
#pragma once

#include <cstdint>

#include "core/net/ipv6Address.h"
#include "manager/encryption/srtpSessionKeys.h"

// The media encryption of one direction, as call signalling passes it to the audio task.
struct MediaCryptoParams {
    uint32_t encryptAlgorithmId = 0;  // 0: none. 2: AES without SRTP. 3 to 6: SRTP. 7 to 10: SRTP without encryption
    // Only for G.726 and for AES without SRTP. With AES, both directions use the payload type of the sent stream.
    uint8_t payloadType = 0;
    uint32_t keyLength = 0;  // bytes
    u128 key{};
    uint32_t saltLength = 0;  // bytes
    SrtpSalt salt{};

    // --- Set by CreateCryptoContexts. The phone itself uses only srtpCryptoCtxId ---
    uint32_t authAlgorithmId = 0;  // of the SRTP context: 0 none, 1 HMAC-SHA1
    uint32_t authTagLength = 0;    // bytes
    uint32_t srtpCryptoCtxId = 0;  // the SRTP context that protects the packets; 0 if there is none
    bool operator==(const MediaCryptoParams&) const = default;
};

enum class StreamDirection { RECEIVE = 0, TRANSMIT = 1 };

// Protection that a call omits although its algorithm includes it.
enum SrtpSessionBits : uint32_t {
    SRTP_UNENCRYPTED = 2,
    SRTCP_UNENCRYPTED = 4,
    SRTP_UNAUTHENTICATED = 8,
};

// Address and ports are those of the far end. The new contexts replace existing ones for the same direction, address
// and port. At the end of the stream the caller must delete both: srtpCryptoCtxId and its partner (cryptoContexts.h).
// Does nothing if `media` does not ask for SRTP. `sessionBits` is a bitmask of SrtpSessionBits.
void CreateCryptoContexts(MediaCryptoParams& media, StreamDirection direction, const IPv6Bytes& address,
                          uint16_t rtpPort, uint16_t rtcpPort, uint32_t sessionBits);
// The same for an IPv4 address in host byte order. Currently unused.
void CreateCryptoContexts(MediaCryptoParams& media, StreamDirection direction, uint32_t address, uint16_t rtpPort,
                          uint16_t rtcpPort, uint32_t sessionBits);
