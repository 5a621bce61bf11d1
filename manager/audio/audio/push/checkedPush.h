// The parameters of a push, once they are checked.
#pragma once

#include <chrono>

#include "manager/audio/audio/audioFormats.h"
#include "manager/audio/audio/mediaMessages.h"
#include "manager/audio/audio/push/audioPush.h"

struct CheckedPush {
    bool transmits = false;
    RtpDestination remote;        // of a transmit push
    uint16_t localPort = 0;       // of a receive push
    uint32_t multicastGroup = 0;  // likewise
    AudioFormat format{};
    int alertTimes = 0;
    std::chrono::seconds longestSilence{};
    bool isBarge = false;
    std::u16string prompt;
};

std::optional<CheckedPush> checkPushParams(const PushParams& params);  // none: refused, which is logged
