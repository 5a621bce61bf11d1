// Messages from call signalling to "tAudio" about the RTP stream of a call. While pushed audio is active (audioPush.h),
// they are deferred until it has ended.
#pragma once

#include <string>

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"
#include "manager/encryption/createCryptoContexts.h"

struct RtpDestination {
    std::string address;  // 0.0.0.0 or "::": the phone only receives. Empty: no stream starts, unless `port` is 0
    uint16_t port = 0;    // 0: the phone only receives
    bool operator==(const RtpDestination&) const = default;
};

struct ChosenCodec {
    int row = 0;                      // the index in audioGetCapabilityTable()
    bool silenceSuppression = false;  // permitted by the far end, but the phone never uses it
};

// The encryption of the packets: the values of MediaCryptoParams::encryptAlgorithmId.
enum MediaSuite : uint32_t {
    SUITE_NONE = 0,
    SUITE_AES = 2,  // AES alone, without SRTP
    SUITE_SRTP_80 = 3,
    SUITE_SRTP_32 = 4,
    SUITE_SRTP_80_UNAUTHENTICATED = 5,
    SUITE_SRTP_32_UNAUTHENTICATED = 6,
    SUITE_LAST = 10,  // 7 to 10 are like 3 to 6, but do not encrypt
};

constexpr bool isSrtp(uint32_t suite) {
    return suite >= SUITE_SRTP_80 && suite <= SUITE_LAST;
}

// The encryption of one direction of the stream. Even without encryption, `crypto` contains the payload type of G.726.
struct MediaKey {
    MediaCryptoParams crypto;
    uint32_t sessionBits = 0;  // SrtpSessionBits, combined with |
    bool operator==(const MediaKey&) const = default;
};

// MEDIA_PATH true starts a stream, and false stops it. The other messages set the parameters of the next stream. Stop
// the current stream before starting another: otherwise the old one may continue.
inline constexpr MessageKind<RtpDestination> MEDIA_DESTINATION{mtH245, stRTPDEST};
inline constexpr MessageKind<uint16_t> MEDIA_LOCAL_PORT{mtH245, stRTPSRC};
inline constexpr MessageKind<ChosenCodec> MEDIA_CODEC{mtH245, stRXCODEC};
inline constexpr MessageKind<MediaKey> MEDIA_SEND_KEY{mtH245, stMEDIAENCRYPT};
inline constexpr MessageKind<MediaKey> MEDIA_RECEIVE_KEY{mtH245, stMEDIADECRYPT};
inline constexpr MessageKind<bool> MEDIA_PATH{mtH245, stCODECEN};
