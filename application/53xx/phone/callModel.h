// Everything that the phone application knows about its buttons and calls. It is read under a CallLock and changed
// under a CallChange (callLock.h); screen and lamps are derived from it.
#pragma once

#include <string>

#include "application/53xx/phone/agent/agent.h"
#include "application/53xx/phone/buttons/buttonSet.h"
#include "application/53xx/phone/display/displayLine.h"
#include "application/53xx/phone/states/callStates.h"

struct CallModel {
    ButtonSet buttons;
    CallStates states;
    Agent agent;

    bool hasUser = false;        // until he logs off
    bool nativeMode = false;     // registered without a user: only NATIVE_BUTTON counts
    int nativeCallCode = 0;      // the server's last word about it
    int selectedCA = NO_BUTTON;  // its select lamp is lit
    int seconds = 1;             // since the start; never 0, which means "does not wait"
    LampRate messageLamp = LampRate::off;

    DisplayLine display;
    std::u16string generalText;    // the last one that was about no call
    int displayCA = NO_BUTTON;     // the appearance that the server has last written about, while its call lasts
    bool lettersOnLabels = false;  // CADISPMODE: rows keep their labels, and callers stand in the top line

    bool diallingPermitted = true;  // else the number is complete, or a feature has the display
    bool serverAllowsEditing = false;
    int emergencyDialPending = 0;  // without it a phone in native mode takes no dial request

    // Of the appearances that count: in native mode only that one.
    bool anyCall(LampState state) const;
    bool AllCallsIdle() const;  // none rings, is held or is in use here

    // The appearance that the display line is about. NO_BUTTON: none; FOREIGN_BUTTON: one that this phone lacks.
    static constexpr int FOREIGN_BUTTON = -2;
    int DisplayCA() const;
};

CallModel& callModel();
