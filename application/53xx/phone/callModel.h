// Everything that the phone application knows about its buttons and calls. Screen and lamps are derived from it.
//
// Read it under a CallLock and change it under a CallUpdateLock (callLock.h).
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
    bool nativeMode = false;  // the phone is registered without a user: only NATIVE_BUTTON counts
    int lastNativeCode = 0;   // the last NativeCode that has set the lamps of NATIVE_BUTTON
    // The appearance that the user is on, or gets by lifting the handset: its select lamp is lit.
    int currentCA = NO_BUTTON;
    int seconds = 1;                       // since the start, plus 1: a CCaFb::waitingSince of 0 has another meaning
    LampRate messageLamp = LampRate::off;  // it tells of messages that wait for the user

    DisplayLine display;
    std::u16string generalText;  // the server's text about no call; empty once the server has erased the display
    // The appearance that the server has last written about. With the setting CALLAPPRSELMODE 1, the phone may choose
    // another one. NO_BUTTON once its call has ended.
    int lastDisplayedCA = NO_BUTTON;
    bool callersOnTopLine = false;  // CADISPMODE: the top line says who calls; rows do only with DBMERGESTAT 1

    // The display may show dialled digits. False: the number is complete, or a feature uses the display.
    bool displayTakesDigits = true;
    bool serverAllowsEditing = false;  // of a number before the phone dials it. PHNEDITDIAL must allow it, too
    int emergencyDialPending = 0;      // presses of the emergency key since "Drop", less the numbers dialled

    // At least one call appearance is in this state. While the server refuses a key (LampState::denial), the state
    // before that counts.
    bool anyCall(LampState state) const;
    bool AllCallsIdle() const;  // no call appearance rings, is held or is in use at this phone

    // The appearance that the display line is about now. NO_BUTTON: it is about none. FOREIGN_BUTTON: it is about one
    // that this phone does not have.
    static constexpr int FOREIGN_BUTTON = -2;
    int DisplayCA() const;
};

CallModel& callModel();
