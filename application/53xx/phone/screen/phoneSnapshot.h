// All that the phone screen knows of the call manager: a copy of one moment, from which it works out what to show.
#pragma once

#include <array>
#include <string>

#include "application/53xx/phone/agent/agent.h"
#include "application/53xx/phone/buttons/buttonSet.h"
#include "application/53xx/phone/states/callStates.h"

struct ButtonSnapshot {
    enum Kind { unused, featureButton, ownAppearance, bridgedAppearance };

    Kind kind = unused;
    int feature = 0;  // a FeatureCode
    std::u16string label;

    AppearanceState state = CS_IDLE;
    int nativeCode = 0;  // the NativeCode of `state`. 0: idle, or the server sends none; always 0 for NATIVE_BUTTON
    // What both lamps say together. While the server refuses a key (LampState::denial), this is the state before that.
    LampState lamps = LampState::idle;
    LampRate statusRate = LampRate::off;  // how the server lets each lamp flash
    LampRate selectRate = LampRate::off;
    int waitingSince = 0;  // PhoneSnapshot::seconds when it began to ring or was held. 0: it does not wait for the user

    std::u16string display;    // the server's text about the call, or the digits dialled so far
    std::u16string digits;     // that the user has dialled
    std::u16string partyName;  // of the other party, also when the user has called
    std::u16string partyNumber;
    bool contactFound = false;  // the name is that of a contact
    bool isPinCall = false;     // the number must not be shown
    std::u16string callTimer;   // how long the call has lasted. Stays for five seconds after its end
    std::u16string holdTimer;   // how long it has been on hold

    bool isCallAppearance() const { return kind == ownAppearance || kind == bridgedAppearance; }
    bool isCollectingDigits() const {  // the user dials, and the number is not complete
        return state == CS_DIALING || state == CS_CONF_DIALING || state == CS_XFER_DIALING;
    }
    // The new call of a conference or transfer that the user sets up, when its number is complete.
    bool isInSetUp() const { return state == CS_CONF_SETUP || state == CS_XFER_SETUP; }
    bool isDialling() const { return IsDialingState(state); }  // isCollectingDigits() or isInSetUp()
    // The user talks, or waits for an answer. False for the new call of a conference or transfer: see isInSetUp().
    bool isTalking() const { return isTalkingState(state); }
    bool isInUseHere() const { return InUseHere(state); }  // isDialling() or isTalking()
    bool isRinging() const { return state == CS_ALERTING; }
    bool isHeld() const { return isHeldState(state); }
    // False also for a ringing call that the user ignores, and for one that another phone has put on hold.
    bool isWaiting() const { return waitingSince != 0; }
};

struct PhoneSnapshot {
    std::array<ButtonSnapshot, NATIVE_BUTTON + 1> buttons;  // by index (buttonIndex.h)
    int buttonCount = PHONE_BUTTONS;                        // buttons of the phone and of its modules

    int current = NO_BUTTON;  // the appearance that the user is on, or gets by lifting the handset
    // The appearance that the server last wrote about. With CALLAPPRSELMODE 1, the phone may choose another one.
    int lastDisplayed = NO_BUTTON;
    // The appearance that the server's display is about now. NO_BUTTON: it is about none. CallModel::FOREIGN_BUTTON: it
    // is about one that this phone does not have.
    int addressed = NO_BUTTON;
    std::u16string generalText;  // the server's text about no call; empty once the server has erased the display

    TerminalModel model;
    int seconds = 0;             // since the start
    bool native = false;         // the phone is registered without a user
    bool offHook = false;        // handset, headset or speaker is in use, perhaps without a call
    bool stationLocked = false;  // CPhoneScreen sets it, and not gather()
    bool hasRedials = false;
    bool relabelling = false;       // the side panel serves the screen that changes labels
    bool callersOnTopLine = false;  // CADISPMODE: the top line says who calls; rows do only with DBMERGESTAT 1
    Agent agent;
    bool greetingPlays = false;

    void gather();  // makes the copy. The caller holds the lock "Dsem"

    const ButtonSnapshot& button(int index) const;  // of the kind `unused` if there is no such button
    int find(int feature) const;                    // the first button with this FeatureCode, or NO_BUTTON
    bool has(int feature) const { return find(feature) != NO_BUTTON; }
    bool isOn(int feature) const { return button(find(feature)).lamps == LampState::active; }

    // These look at all appearances.
    bool isTalking() const;     // the user talks, or has dialled a complete number and waits for an answer
    bool isInUseHere() const;   // the same, or the user is still dialling
    bool allCallsIdle() const;  // no call rings, is on hold or is in use at this phone
};
