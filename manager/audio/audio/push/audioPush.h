// Pushed audio: a stream that a push server has the phone play, or has its user speak into, in place of a call's.
// Any task may call; none of them waits.
#pragma once

#include <cstdint>
#include <string>

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

// As they stand in the push, unchecked.
struct PushParams {
    uint32_t multicastGroup = 0;  // 0 for a unicast push
    std::string remoteAddr, remotePort, localPort;
    std::string mode;       // "send", "duplex"; any other receives
    std::string codec;      // "PCMU" or "PCMA"
    std::string codecSize;  // milliseconds a packet
    std::string alertTimes, timerValue, isBarge;
    std::u16string prompt;
};

// To "tAudio".
inline constexpr MessageKind<PushParams> START_AUDIO_PUSH{mtAUDIOPUSH, stAP_START};
inline constexpr MessageKind<> STOP_AUDIO_PUSH{mtAUDIOPUSH, stAP_STOP};
inline constexpr MessageKind<> CALL_RINGS_DURING_PUSH{mtAUDIOPUSH, 1001};  // ends a push that may not interrupt calls

// To "tOptionsApp".
inline constexpr MessageKind<> AUDIO_PUSH_BEGAN{1003};
inline constexpr MessageKind<> AUDIO_PUSH_ENDED{1004};

struct CAudioPush {
    static bool isPushActive();
    static bool hasAudio();     // also while a transmit push is only being set up
    static void hookToAudio();  // the call server wants the phone off hook: the push gives way to the call
};

uint16_t getPushUdpPort();  // an even one that is free, and not the one before
bool tryBindRtpLPort(uint16_t port);
