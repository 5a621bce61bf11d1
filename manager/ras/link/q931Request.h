// Fills in the phone's Q.931 messages, and signs and encrypts them.
#pragma once

#include <optional>

#include "manager/ras/h235/cryptoSession.h"
#include "manager/ras/link/signallingLink.h"
#include "platform/h323/q931/q931Call.h"

// A part of the Setup message, only for a server with "TTS" (time to service), which opens the connections to the
// phone.
struct TtsAnnouncement {
    uint32_t moduleId = 0;         // of the server that the phone is registered with
    bool isOffHookInCall = false;  // see CCallMgr::isOffHookInCall()
};

// These complete a message that q931_user_request() has created. `offer` and `nullChannels` come from H245CallControl.
void fillSetup(Q931Message& message, const Q931Call& call, h225::FastStart offer, std::optional<TtsAnnouncement> tts);
void fillFacility(Q931Message& message, h225::FastStart nullChannels);  // refuses the media that the server has chosen
void fillReleaseComplete(Q931Message& message);
// Adds the payload, and encrypts stimuli if the session has keys. `session` may be nullptr. Returns false if encryption
// has failed; the message must not be sent then.
bool fillInformation(Q931Message& message, std::span<const uint8_t> payload, H225Q931CallControl::Payload kind,
                     const ICryptoSession* session);

// Encodes a message of up to `limit` octets, signed if the session has keys. `session` may be nullptr. `sequence`
// counts the messages since the registration, over all channels. Returns std::nullopt if encoding or signing fails.
std::optional<std::vector<uint8_t>> encodeQ931(Q931Message message, const ICryptoSession* session, uint32_t sequence,
                                               size_t limit);
