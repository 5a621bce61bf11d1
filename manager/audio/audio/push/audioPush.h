// Pushed audio: a server of the site has the phone play an announcement (a receive push), or has the user speak to that
// server (a transmit push). Meanwhile calls do not have the audio. Any task may use these functions; none waits.
#pragma once

#include <cstdint>
#include <string>

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

// The texts as they stand in the push, still unchecked.
struct PushParams {
    // An IPv4 address, its first octet the most significant. 0: the push is for this phone alone.
    uint32_t multicastGroup = 0;
    std::string remoteAddr, remotePort;  // where the user's voice goes, in a transmit push
    std::string localPort;               // where the phone receives the announcement, in a receive push
    std::string mode;                    // "send" or "SEND": a transmit push; else a receive push
    std::string codec;                   // "PCMU" or "PCMA"
    std::string codecSize;               // milliseconds of sound in a packet
    std::string alertTimes;              // how often a tone sounds as the push begins
    std::string timerValue;              // after how many seconds without a packet the push ends
    std::string isBarge;                 // "1": a receive push goes on when a call rings
    std::u16string prompt;               // for the screen
};

// To "tAudio". Ends the push that runs, if there is one, and begins this one, even during a call: ask
// WBPushStateHandler() first. If the parameters are wrong, this is only logged, and the running push goes on.
inline constexpr MessageKind<PushParams> START_AUDIO_PUSH{mtAUDIOPUSH, stAP_START};
// Ends the push, if there is one. A phone that was on hook when the push began is then on hook again.
inline constexpr MessageKind<> STOP_AUDIO_PUSH{mtAUDIOPUSH, stAP_STOP};
// A call rings. This ends a receive push, unless its isBarge is "1". A transmit push goes on.
inline constexpr MessageKind<> CALL_RINGS_DURING_PUSH{mtAUDIOPUSH, 1001};

// To "tOptionsApp": a push has taken the audio from the calls, or given it back. The menu is redrawn, since no greeting
// can be recorded during a push.
inline constexpr MessageKind<> AUDIO_PUSH_BEGAN{1003};
inline constexpr MessageKind<> AUDIO_PUSH_ENDED{1004};

struct CAudioPush {
    static bool isPushActive();  // a push has the audio
    // A push has the audio, or it is a transmit push that still asks the user whether they want to speak.
    static bool hasBegun();
    // Call it when the call server wants the phone off hook during a push: the push ends, and the phone is off hook.
    static void hookToAudio();
};

uint16_t getPushUdpPort();            // a free port for a receive push: even, never 0, and not that of the last time
bool tryBindRtpLPort(uint16_t port);  // whether the port is free
