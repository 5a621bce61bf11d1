// The parameters of a push, checked and ready for use.
#pragma once

#include <chrono>

#include "manager/audio/audio/audioFormats.h"
#include "manager/audio/audio/mediaMessages.h"
#include "manager/audio/audio/push/audioPush.h"

struct CheckedPush {
    bool transmits = false;       // a transmit push: the user speaks
    RtpDestination remote;        // where the user's voice goes
    uint16_t localPort = 0;       // where the phone receives an announcement
    uint32_t multicastGroup = 0;  // the IPv4 group to which the announcement is sent; 0: to this phone alone
    AudioFormat format{};
    int alertTimes = 0;                     // how often a tone sounds as the push begins
    std::chrono::seconds longestSilence{};  // the push ends after so long without a packet
    bool isBarge = false;                   // the push may interrupt a call
    std::u16string prompt;                  // the server's text for the screen
};

std::optional<CheckedPush> checkPushParams(const PushParams& params);  // none: the push is refused, which is logged
