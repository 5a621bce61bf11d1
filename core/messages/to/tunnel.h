// Messages to "tPTunnel", which logs users in and off, and sends data to the call server on the signalling channel.
//
// It also gets messages from other headers: changeUser() (userChange.h) logs a user in. On WENT_ON_HOOK
// (application.h), a phone that has lost its channel during the call searches for a server again. WENT_OFF_HOOK closes
// a login screen opened by OFFER_LOGIN. On RESTART_PHONE (configuration.h), the task logs off.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

struct Credentials {
    std::string extension;  // empty: the phone registers without a user
    std::string password;
    bool operator==(const Credentials&) const = default;
};
// Registers the current user again, and takes over the extension from any other phone that has it.
inline constexpr MessageKind<> TAKE_EXTENSION_OVER{mtCONTROL, stReRegister};
// Send only while the phone works without a user: shows the login screen until no key has been pressed for a minute or
// the phone goes off hook.
inline constexpr MessageKind<> OFFER_LOGIN{mtCONTROL, stOFFERLOGIN};
// Hangs up, logs the user off, and shows the login screen. Even after a guest, the phone's owner is not logged in.
inline constexpr MessageKind<> SIGN_OFF{mtCONTROL, stLOGOFF};

// Sends these bytes, or drops them if there is no signalling channel.
inline constexpr MessageKind<std::vector<uint8_t>> FRAME_FOR_SERVER{1001};
// Applies changed QoS settings to the signalling channel. Never sent.
inline constexpr MessageKind<> SIGNALLING_QOS_CHANGED{mtCONTROL, stSETTOS};
// The reply to REPORT_END_OF_STREAM (audio.h): the stream has ended. The phone can now apply the packet priority that
// the server has requested.
inline constexpr MessageKind<> RTP_SESSION_ENDED{mtRTPINFO, stRTPENDED};
inline constexpr MessageKind<> ASK_FOR_BUTTON_TYPES{mtSWITCHINFO, stBUTTONINFO};  // requests them from the server
