// Messages to "tPhone". It also gets those of application.h, USER_LOGGED_OFF (uiManager.h) and CHANNEL_ACTIVE
// (parser.h).
#pragma once

#include <string>

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

// Dials a number, on a free call appearance or on one that gives a dial tone.
struct AutoDialMsg {
    enum class Origin {
        key,     // the key "Message"
        list,    // the call log, or a link in the browser
        entry,   // a typed number, or a contact
        redial,  // the list of dialled numbers
    };
    Origin origin = Origin::entry;
    std::u16string digits;    // at most 30; a comma is a pause
    std::u16string name;      // for the call log
    bool asDialled = true;    // false: the dial plan completes the number
    bool autoDelete = false;  // this calls a missed caller back: if the two could speak, the missed call leaves the log
    int pairingTag = 0;       // the index of the dialled contact, which PAIR_CALLER gives back to the contacts
};
inline constexpr MessageKind<AutoDialMsg> AUTO_DIAL{mtAUTODIAL};

// Rings for a call. The number is a RingKind (manager/audio/audio/alert/alerter.h); 0: stop.
inline constexpr MessageKind<int> RING{mtRINGER, stRINGPATTERN};
inline constexpr MessageKind<> STOP_RINGING{mtRINGER, stRINGSTOP};
// Something that the screen or the lamps show has changed.
inline constexpr MessageKind<> REDRAW_PHONE_SCREEN{mtREDRAW};

struct ModuleKeyMsg {
    int group = 0;  // this and `button` as in ButtonMsg (parser.h)
    int button = 0;
    bool silent = false;  // without a click
};
inline constexpr MessageKind<ModuleKeyMsg> MODULE_KEY_PRESSED{mtMODULES, stMODULEKEY};
struct ModulesMsg {
    int count = 0;      // how many button modules are attached now
    int firstKind = 0;  // a ModuleKind (manager/module/moduleKind.h); 0: no module
};
inline constexpr MessageKind<ModulesMsg> MODULES_CHANGED{mtMODULES, stMODULECOUNT};

// "tPhone" itself sends this one, to the applications that show the state of a call-centre agent in their title.
inline constexpr MessageKind<> AGENT_STATE_CHANGED{mtAGENTSTATE};
