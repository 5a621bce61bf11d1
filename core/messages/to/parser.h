// Messages to "tPParse". This task tells the call server what the user does, and obeys what the server says. It also
// gets WENT_OFF_HOOK and WENT_ON_HOOK (application.h).
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

inline constexpr std::string_view DIAL_PAD = "0123456789*#";  // in the order of the key codes

inline bool isDialable(std::string_view text) {  // false: the text has a character that DIAL_PAD lacks
    return text.find_first_not_of(DIAL_PAD) == text.npos;
}

struct DialPadMsg {
    int index = 0;         // the place of the key in DIAL_PAD
    bool pressed = true;   // false: released
    bool feedback = true;  // false: no sound, and the last key's sound ends. Later keys sound tones, not clicks
};
inline constexpr MessageKind<DialPadMsg> DIAL_PAD_REQUEST{mtBUTTONREQUEST, stDIALPADKEY};

// A line key, a feature button or a fixed key has been pressed. The numbers are those of the call server.
struct ButtonMsg {
    int group = 0;  // 0: the phone; 1: the first button module; 2: the other modules, and keys such as "Message"
    int button = 0;
};
inline constexpr MessageKind<ButtonMsg> BUTTON_REQUEST{mtBUTTONREQUEST, stBUTTONKEY};

// These dial several digits in one message. The phone must be off hook already, and the server must accept that.
inline constexpr MessageKind<std::string> DIAL_ENBLOC{mtDIALSTRING, stBASICENBLOC};
// The server also completes the number by its dial plan. The number may begin with "+".
inline constexpr MessageKind<std::string> DIAL_SMART_ENBLOC{mtDIALSTRING, stSMARTENBLOC};

inline constexpr MessageKind<std::vector<uint8_t>> FRAME_FROM_SERVER{mtCCMS, stCCMSDATA};
// The signalling channel works. "tPhone" always gets this message. "tPParse" gets it only if the server has opened the
// channel, and then sends the keys that wait for it (userStimuli.h).
inline constexpr MessageKind<> CHANNEL_ACTIVE{mtCSACTIVE};
// The phone has opened the channel. "tPParse" tells the server if the phone is off hook without a call or pushed audio.
inline constexpr MessageKind<> REPORT_HOOK_IF_LIFTED{1002};
