// Pushed audio: a push server has the phone play an announcement (a receive push), or has the user speak to that server
// (a transmit push). During a push, calls have no audio. Thread-safe and non-blocking.
#pragma once

#include <cstdint>
#include <string>

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

// The parameters as received with the push, not yet validated.
struct PushParams {
    // IPv4, in host byte order. 0: the push is sent to this phone only.
    uint32_t multicastGroup = 0;
    std::string remoteAddr, remotePort;  // the destination of the user's voice, in a transmit push
    std::string localPort;               // where the phone receives the announcement, in a receive push
    std::string mode;                    // "send" or "SEND": a transmit push; otherwise a receive push
    std::string codec;                   // "PCMU" or "PCMA"
    std::string codecSize;               // milliseconds of audio in a packet
    std::string alertTimes;              // the number of tones at the start of the push
    std::string timerValue;              // the push ends after this many seconds without a packet
    std::string isBarge;                 // "1": a receive push continues when a call rings
    std::u16string prompt;               // shown on the screen
};

// To "tAudio". Ends the current push, if any, and starts this one, even during a call: check WBPushStateHandler()
// first. If the parameters are invalid, this is only logged, and the current push continues.
inline constexpr MessageKind<PushParams> START_AUDIO_PUSH{mtAUDIOPUSH, stAP_START};
// Ends the push, if any. If the phone was on hook when the push started, it goes on hook again.
inline constexpr MessageKind<> STOP_AUDIO_PUSH{mtAUDIOPUSH, stAP_STOP};
// A call rings. This ends a receive push, unless its isBarge is "1". A transmit push continues.
inline constexpr MessageKind<> CALL_RINGS_DURING_PUSH{mtAUDIOPUSH, 1001};

// To "tOptionsApp": a push has started or stopped using the audio. The menu is redrawn, since no greeting can be
// recorded during a push.
inline constexpr MessageKind<> AUDIO_PUSH_BEGAN{1003};
inline constexpr MessageKind<> AUDIO_PUSH_ENDED{1004};

struct CAudioPush {
    static bool isPushActive();  // a push is using the audio
    // Also true while a transmit push is still asking whether the user wants to speak.
    static bool hasBegun();
    // Call when the call server wants the phone to be off hook during a push: the push ends, and the phone is off hook.
    static void hookToAudio();
};

uint16_t getPushUdpPort();            // a free port for a receive push: even, never 0, and different from the last one
bool tryBindRtpLPort(uint16_t port);  // returns whether the port is free
