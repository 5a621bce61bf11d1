// Messages to "tPParse", which reports the user's actions to the call server, and executes the server's commands. It
// also gets WENT_OFF_HOOK and WENT_ON_HOOK (application.h).
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

inline constexpr std::string_view DIAL_PAD = "0123456789*#";  // in the order of the key codes

inline bool isDialable(std::string_view text) {  // false if the text has a character that is not in DIAL_PAD
    return text.find_first_not_of(DIAL_PAD) == text.npos;
}

struct DialPadMsg {
    int index = 0;         // the index of the key in DIAL_PAD
    bool pressed = true;   // false: released
    bool feedback = true;  // false: silent, and stops the last key's sound. Later keys play tones instead of clicks
};
inline constexpr MessageKind<DialPadMsg> DIAL_PAD_REQUEST{mtBUTTONREQUEST, stDIALPADKEY};

// A line key, a feature button or a fixed key has been pressed. The call server defines the numbers.
struct ButtonMsg {
    int group = 0;  // 0: the phone; 1: the first button module; 2: the other modules, and keys such as "Message"
    int button = 0;
};
inline constexpr MessageKind<ButtonMsg> BUTTON_REQUEST{mtBUTTONREQUEST, stBUTTONKEY};

// These dial several digits in one message. The phone must be off hook, and the server must support such messages.
inline constexpr MessageKind<std::string> DIAL_ENBLOC{mtDIALSTRING, stBASICENBLOC};
// The server also applies its dial plan to the number, which may begin with "+".
inline constexpr MessageKind<std::string> DIAL_SMART_ENBLOC{mtDIALSTRING, stSMARTENBLOC};

inline constexpr MessageKind<std::vector<uint8_t>> FRAME_FROM_SERVER{mtCCMS, stCCMSDATA};
// The signalling channel is open. "tPhone" always gets this message. "tPParse" gets it only if the server has opened
// the channel, and then sends the queued key presses (userStimuli.h).
inline constexpr MessageKind<> CHANNEL_ACTIVE{mtCSACTIVE};
// The phone has opened the channel. "tPParse" tells the server if the phone is off hook without a call or pushed audio.
inline constexpr MessageKind<> REPORT_HOOK_IF_LIFTED{1002};
