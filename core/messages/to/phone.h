// Messages to "tPhone", besides those of every application (application.h), USER_LOGGED_OFF (uiManager.h) and
// CHANNEL_ACTIVE (parser.h).
#pragma once

#include <string>

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

// Takes a free call appearance and dials on it.
struct AutoDialMsg {
    enum class Origin {
        key,    // of the phone
        list,   // the call log, a link in the browser
        entry,  // typed, or a contact's
        redial,
    };
    Origin origin = Origin::entry;
    std::u16string digits;    // 30 at most; a comma is a pause
    std::u16string name;      // for the call log
    bool asDialled = true;    // else the dial plan completes it
    bool autoDelete = false;  // the call log drops the missed call that this one returns
    int pairingTag = 0;       // of a contact: it comes back with PAIR_CALLER
};
inline constexpr MessageKind<AutoDialMsg> AUTO_DIAL{mtAUTODIAL};

inline constexpr MessageKind<int> RING{mtRINGER, stRINGPATTERN};  // 0 ends it; the options hear the same
inline constexpr MessageKind<> STOP_RINGING{mtRINGER, stRINGSTOP};
inline constexpr MessageKind<> REDRAW_PHONE_SCREEN{mtREDRAW};  // and the lamps: something that they show has changed

struct ModuleKeyMsg {
    int group = 0;
    int button = 0;
    bool silent = false;
};
inline constexpr MessageKind<ModuleKeyMsg> MODULE_KEY_PRESSED{mtMODULES, stMODULEKEY};
struct ModulesMsg {
    int count = 0;      // that are attached now
    int firstKind = 0;  // as the first one reports it
};
inline constexpr MessageKind<ModulesMsg> MODULES_CHANGED{mtMODULES, stMODULECOUNT};

// From it, to the applications that show the state of a call-centre agent in their title.
inline constexpr MessageKind<> AGENT_STATE_CHANGED{mtAGENTSTATE};
