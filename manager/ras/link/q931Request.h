// What the phone puts into its Q.931 messages, and how a key-exchange session signs and encrypts them.
#pragma once

#include <optional>

#include "manager/ras/h235/cryptoSession.h"
#include "manager/ras/link/signallingLink.h"
#include "platform/h323/q931/q931Call.h"

// Tells a server that opens the channel itself whose phone this is.
struct TtsAnnouncement {
    uint32_t moduleId = 0;
    bool hasCall = false;
};

// These fill a message that q931_user_request has begun. The session may be null.
void fillSetup(Q931Message& message, const Q931Call& call, h225::FastStart offer, std::optional<TtsAnnouncement> tts);
void fillFacility(Q931Message& message, h225::FastStart channels);
void fillReleaseComplete(Q931Message& message);
bool fillInformation(Q931Message& message, std::span<const uint8_t> payload, H225Q931CallControl::Payload kind,
                     const ICryptoSession* session);

// With a token, if the session has keys for one. None when it cannot be encoded or signed.
std::optional<std::vector<uint8_t>> encodeQ931(Q931Message message, const ICryptoSession* session, uint32_t sequence,
                                               size_t limit);
