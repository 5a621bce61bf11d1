// The parameters of a push, parsed and validated.
#pragma once

#include <chrono>

#include "manager/audio/audio/audioFormats.h"
#include "manager/audio/audio/mediaMessages.h"
#include "manager/audio/audio/push/audioPush.h"

struct ValidatedPush {
    bool transmits = false;  // true: the user speaks. False: the phone plays an announcement
    RtpDestination remote;   // the destination of the user's voice; ignored for an announcement
    uint16_t localPort = 0;  // where the phone receives an announcement
    // The multicast group of the announcement: IPv4, in host byte order. 0: it is sent to this phone only.
    uint32_t multicastGroup = 0;
    AudioFormat format{};
    int alertTimes = 0;  // the number of tones at the start of the push
    // While the user listens or speaks, the push ends after this time without a packet.
    std::chrono::seconds maxSilence{};
    bool isBarge = false;   // true: an announcement continues when a call rings, and never selects the headset
    std::u16string prompt;  // the server's text for the screen
};

// Returns std::nullopt if the parameters are invalid, which is logged.
std::optional<ValidatedPush> validatePushParams(const PushParams& params);
