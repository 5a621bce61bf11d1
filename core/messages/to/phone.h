// Messages to "tPhone". It also gets those in application.h, USER_LOGGED_OFF (uiManager.h), CHANNEL_ACTIVE (parser.h)
// and GREETING_PLAYED (greetingPlayer.h).
#pragma once

#include <string>

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

// Dials a number on a free call appearance, or on one with a dial tone. On failure an error tone sounds; a phone with
// one line may show a notice instead.
struct AutoDialMsg {
    enum class Origin {
        key,     // the key "Message"
        list,    // the call log, or a link in the browser
        entry,   // a typed number, or a contact
        redial,  // the list of dialled numbers
    };
    Origin origin = Origin::entry;
    std::u16string digits;  // only the first 30 are dialled; a comma is a pause
    std::u16string name;    // for the call log
    // The phone does not apply its own dial plan to the number. The call server may still apply one, but not for a
    // `key`.
    bool skipsPhoneDialPlan = true;
    // The user returns a missed call: once connected, all missed calls of that caller are removed from the log.
    bool autoDelete = false;
    // The index of the dialled contact, where the contacts begin their search for the number; 0 for other numbers.
    int pairingTag = 0;
};
inline constexpr MessageKind<AutoDialMsg> AUTO_DIAL{mtAUTODIAL};

// Rings for a call. The number is a RingKind (manager/audio/audio/alert/alerter.h); 0: stop.
inline constexpr MessageKind<int> RING{mtRINGER, stRINGPATTERN};
inline constexpr MessageKind<> STOP_RINGING{mtRINGER, stRINGSTOP};
// Something shown on the screen or by the lamps has changed.
inline constexpr MessageKind<> REDRAW_PHONE_SCREEN{mtREDRAW};

struct ModuleKeyMsg {
    int group = 0;  // this and `button` as in ButtonMsg (parser.h)
    int button = 0;
    // The user was editing labels: the press must not make a call or switch a feature.
    bool forRelabelling = false;
};
inline constexpr MessageKind<ModuleKeyMsg> MODULE_KEY_PRESSED{mtMODULES, stMODULEKEY};
struct ModulesMsg {
    int count = 0;      // the number of the last button module, from 1. An earlier one may be temporarily missing
    int firstKind = 0;  // a ModuleKind (manager/module/moduleKind.h); 0: no module
};
inline constexpr MessageKind<ModulesMsg> MODULES_CHANGED{mtMODULES, stMODULECOUNT};

// Sent by "tPhone" itself to the applications that show the state of a call-centre agent in their title.
inline constexpr MessageKind<> AGENT_STATE_CHANGED{mtAGENTSTATE};
