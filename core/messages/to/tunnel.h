// Messages to "tPTunnel", which logs in and sends to the call server.
//
// Of application.h it takes WENT_ON_HOOK, which ends a call that has outlived its channel, and WENT_OFF_HOOK, which
// takes an offered login screen away; of configuration.h RESTART_PHONE, on which it logs off.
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
inline constexpr MessageKind<> REGISTER_AGAIN{mtCONTROL, stReRegister};  // the stored user, even if he is logged in
inline constexpr MessageKind<> OFFER_LOGIN{mtCONTROL, stOFFERLOGIN};  // a phone without a user shows the login screen

inline constexpr MessageKind<> LOG_OFF{mtCONTROL, stLOGOFF};  // whoever is there: the login screen shows

inline constexpr MessageKind<std::vector<uint8_t>> FRAME_FOR_SERVER{1001};
inline constexpr MessageKind<> SIGNALLING_QOS_CHANGED{mtCONTROL, stSETTOS};
inline constexpr MessageKind<> RTP_SESSION_ENDED{mtRTPINFO, stRTPENDED};
inline constexpr MessageKind<> ASK_FOR_BUTTON_TYPES{mtSWITCHINFO, stBUTTONINFO};
