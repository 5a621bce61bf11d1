// Messages to "tPParse", which turns what the user does into stimuli for the call server and obeys those that come from
// it. The hook reaches it as WENT_OFF_HOOK and WENT_ON_HOOK (application.h).
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

inline constexpr std::string_view DIAL_PAD = "0123456789*#";  // in the order of the key codes

inline bool isDialable(std::string_view text) {
    return text.find_first_not_of(DIAL_PAD) == text.npos;
}

struct DialPadMsg {
    int index = 0;         // in DIAL_PAD
    bool pressed = true;   // else released
    bool feedback = true;  // its tone or a click
};
inline constexpr MessageKind<DialPadMsg> DIAL_PAD_REQUEST{mtBUTTONREQUEST, stDIALPADKEY};

// A line key, a feature button or a fixed key, as the call server counts them.
struct ButtonMsg {
    int group = 0;  // 0 the phone, 1 the first module, 2 the others and the keys of the display
    int button = 0;
};
inline constexpr MessageKind<ButtonMsg> BUTTON_REQUEST{mtBUTTONREQUEST, stBUTTONKEY};

// A whole number, for a server that takes it so.
inline constexpr MessageKind<std::string> DIAL_ENBLOC{mtDIALSTRING, stBASICENBLOC};
inline constexpr MessageKind<std::string> DIAL_SMART_ENBLOC{mtDIALSTRING, stSMARTENBLOC};

inline constexpr MessageKind<std::vector<uint8_t>> FRAME_FROM_SERVER{mtCCMS, stCCMSDATA};
inline constexpr MessageKind<> CHANNEL_ACTIVE{mtCSACTIVE};   // "tPhone" hears the same
inline constexpr MessageKind<> REPORT_HOOK_IF_LIFTED{1002};  // while the channel was set up nobody could be told
