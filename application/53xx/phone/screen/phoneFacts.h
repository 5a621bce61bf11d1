// All that the phone screen knows of the call manager: a copy of one moment, from which it works out what to show.
#pragma once

#include <array>
#include <string>

#include "application/53xx/phone/agent/agent.h"
#include "application/53xx/phone/buttons/buttonSet.h"
#include "application/53xx/phone/states/callStates.h"

struct ButtonFacts {
    enum Kind { unused, featureButton, ownAppearance, bridgedAppearance };

    Kind kind = unused;
    int feature = 0;
    std::u16string label;

    AppearanceState state = CS_IDLE;
    int switchState = 0;                // as the server has named it, where it does
    LampState lamps = LampState::idle;  // during a denial, what they said before
    LampRate statusRate = LampRate::off;
    LampRate selectRate = LampRate::off;
    int waitSince = 0;  // the second in which it began to ring or was held; 0: it waits for nobody here

    std::u16string display;  // the server's text, without the appearance's letter
    std::u16string digits;
    std::u16string callerName;
    std::u16string callerNumber;
    bool contactFound = false;
    bool isPinCall = false;
    std::u16string callTimer;
    std::u16string holdTimer;

    bool isCallAppearance() const { return kind == ownAppearance || kind == bridgedAppearance; }
    bool isCollectingDigits() const {
        return state == CS_DIALING || state == CS_CONF_DIALING || state == CS_XFER_DIALING;
    }
    bool isInSetUp() const { return state == CS_CONF_SETUP || state == CS_XFER_SETUP; }
    bool isDialling() const { return IsDialingState(state); }
    bool isTalking() const { return isTalkingState(state); }
    bool isInUseHere() const { return InUseHere(state); }
    bool isRinging() const { return state == CS_ALERTING; }
    bool isHeld() const { return isHeldState(state); }
    bool isWaiting() const { return waitSince != 0; }
};

struct PhoneFacts {
    std::array<ButtonFacts, NATIVE_BUTTON + 1> buttons;
    int buttonsInUse = PHONE_BUTTONS;
    int current = NO_BUTTON;     // its select lamp is lit
    int displayed = NO_BUTTON;   // the last one that the server's display has spoken of, while its call lasts
    int addressed = NO_BUTTON;   // the one that it speaks of now
    std::u16string displayLine;  // what it says while it speaks of none

    TerminalModel model;
    int seconds = 0;
    bool native = false;
    bool offHook = false;
    bool stationLocked = false;
    bool hasRedials = false;
    bool relabelling = false;
    bool callersOnTopLine = false;  // CADISPMODE: rows keep their labels
    Agent agent;
    bool greetingPlays = false;

    void gather();  // under "Dsem"

    const ButtonFacts& button(int index) const;  // an unused one for NO_BUTTON
    int find(int feature) const;                 // its first button, or NO_BUTTON
    bool has(int feature) const { return find(feature) != NO_BUTTON; }
    bool isOn(int feature) const { return button(find(feature)).lamps == LampState::active; }
    bool isTalking() const;  // on any appearance, also while a conference or a transfer is set up
    bool isInUseHere() const;
    bool allCallsIdle() const;
};
