// Messages to "tPTunnel". This task logs users in and off, and sends all data to the call server.
//
// It also gets three messages of other headers. WENT_ON_HOOK (application.h) ends a call that goes on without a channel
// to the server. WENT_OFF_HOOK closes a login screen that OFFER_LOGIN has opened. At RESTART_PHONE (configuration.h) it
// logs off.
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
inline constexpr MessageKind<> REGISTER_AGAIN{mtCONTROL, stReRegister};
// Shows the login screen. The user can also leave it by lifting the handset.
inline constexpr MessageKind<> OFFER_LOGIN{mtCONTROL, stOFFERLOGIN};

inline constexpr MessageKind<> LOG_OFF{mtCONTROL, stLOGOFF};  // logs the present user off, and shows the login screen

inline constexpr MessageKind<std::vector<uint8_t>> FRAME_FOR_SERVER{1001};   // sends these bytes
inline constexpr MessageKind<> SIGNALLING_QOS_CHANGED{mtCONTROL, stSETTOS};  // the settings for the channel's priority
// The stream of REPORT_END_OF_STREAM has ended. If the server has changed the priority marks meanwhile, the phone now
// applies them.
inline constexpr MessageKind<> RTP_SESSION_ENDED{mtRTPINFO, stRTPENDED};
inline constexpr MessageKind<> ASK_FOR_BUTTON_TYPES{mtSWITCHINFO, stBUTTONINFO};  // asks the server for them
