// Messages to "tPTunnel". This task logs users in and off, and sends data on the signalling channel to the call server.
//
// Messages of other headers: changeUser() (userChange.h) logs a user in. At WENT_ON_HOOK (application.h), a phone that
// has lost its channel during the call looks for a server again. WENT_OFF_HOOK closes a login screen that OFFER_LOGIN
// has opened. At RESTART_PHONE (configuration.h) the task logs off.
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
// Registers the present user again, and takes the extension over from any other phone that has it.
inline constexpr MessageKind<> TAKE_EXTENSION_OVER{mtCONTROL, stReRegister};
// Send it only while the phone works without a user: shows the login screen, until no key is pressed for a minute or
// the phone goes off hook.
inline constexpr MessageKind<> OFFER_LOGIN{mtCONTROL, stOFFERLOGIN};
// Hangs up, logs the user off, and shows the login screen. Even after a guest, the phone's owner does not return.
inline constexpr MessageKind<> SIGN_OFF{mtCONTROL, stLOGOFF};

// Sends these bytes. Without a signalling channel they are lost.
inline constexpr MessageKind<std::vector<uint8_t>> FRAME_FOR_SERVER{1001};
// Sets the priority of the channel's packets anew, after the settings for it have changed. Nothing sends this message.
inline constexpr MessageKind<> SIGNALLING_QOS_CHANGED{mtCONTROL, stSETTOS};
// The answer to REPORT_END_OF_STREAM (audio.h): the stream has ended. The phone can now apply the priority that
// the server wants for its packets.
inline constexpr MessageKind<> RTP_SESSION_ENDED{mtRTPINFO, stRTPENDED};
inline constexpr MessageKind<> ASK_FOR_BUTTON_TYPES{mtSWITCHINFO, stBUTTONINFO};  // asks the server for them
