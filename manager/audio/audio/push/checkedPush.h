// The parameters of a push, checked and ready for use.
#pragma once

#include <chrono>

#include "manager/audio/audio/audioFormats.h"
#include "manager/audio/audio/mediaMessages.h"
#include "manager/audio/audio/push/audioPush.h"

struct CheckedPush {
    bool transmits = false;  // true: the user speaks. False: the phone plays an announcement
    RtpDestination remote;   // where the user's voice goes; has no effect on an announcement
    uint16_t localPort = 0;  // where the phone receives an announcement
    // The IPv4 group to which the announcement is sent, its first octet the most significant. 0: to this phone alone.
    uint32_t multicastGroup = 0;
    AudioFormat format{};
    int alertTimes = 0;                     // how often a tone sounds as the push begins
    std::chrono::seconds longestSilence{};  // so long without a packet ends the push, once the user listens or speaks
    bool isBarge = false;   // true: an announcement goes on when a call rings, and never chooses the headset
    std::u16string prompt;  // the server's text for the screen
};

std::optional<CheckedPush> checkPushParams(const PushParams& params);  // none: the push is refused, which is logged
