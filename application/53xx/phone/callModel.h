// The state of all buttons and calls, from which the screen and the lamps are derived.
//
// Read it under a CallLock, and change it under a CallUpdateLock (callLock.h).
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

    bool hasUser = false;     // a user is logged in
    bool nativeMode = false;  // the phone is registered without a user: only NATIVE_BUTTON is used
    int lastNativeCode = 0;   // the last NativeCode that set the lamps of NATIVE_BUTTON
    // The appearance that the user is on, or would get by lifting the handset: its select lamp is lit.
    int currentCA = NO_BUTTON;
    int seconds = 1;  // since startup, plus 1, since 0 has a special meaning in CCaFb::waitingSince
    LampRate messageLamp = LampRate::off;  // lit or flashing if the user has new messages

    DisplayLine display;
    std::u16string generalText;  // the server's text that is not about a call; empty if the display has been erased
    // The appearance of the server's last text about a call, or NO_BUTTON if that call has ended. If the setting
    // CALLAPPRSELMODE is 1, the phone may choose another one.
    int lastDisplayedCA = NO_BUTTON;
    // The top line shows the callers (the setting CADISPMODE), and the rows do so only if DBMERGESTAT is 1.
    bool callersOnTopLine = false;

    // Whether the display may show dialled digits. False if the number is complete or a feature uses the display.
    bool displayAcceptsDigits = true;
    bool serverAllowsEditing = false;  // of a number before it is dialled. PHNEDITDIAL must allow it, too
    int emergencyDialPending = 0;      // presses of the emergency key since "Drop", minus the numbers dialled

    // Returns whether any call appearance is in this state. If the server has just refused a key (LampState::denial),
    // this checks the state before.
    bool anyCall(LampState state) const;
    bool AllCallsIdle() const;  // returns true if no call rings, is held or is in use at this phone

    // Returns the appearance that the display line is about. NO_BUTTON if it is not about a call, FOREIGN_BUTTON if
    // this phone does not have the appearance.
    static constexpr int FOREIGN_BUTTON = -2;
    int DisplayCA() const;
};

CallModel& callModel();
