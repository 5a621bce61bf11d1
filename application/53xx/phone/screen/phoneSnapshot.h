// A consistent copy of the calls, buttons and agent, from which the phone screen is composed.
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
    // The server's number of `state`, such as a NativeCode. 0 if the server sends only lamps, and for NATIVE_BUTTON.
    int nativeCode = 0;
    // What both lamps say about the call or feature. A refusal (LampState::denial) does not change it.
    LampState lamps = LampState::idle;
    LampRate statusRate = LampRate::off;
    LampRate selectRate = LampRate::off;
    // PhoneSnapshot::seconds when the call began to ring or was put on hold. 0 if it is not waiting for the user.
    int waitingSince = 0;

    std::u16string display;    // the server's text about the call, or the digits dialled so far
    std::u16string digits;     // dialled by the user
    std::u16string partyName;  // of the far end, for incoming and outgoing calls
    std::u16string partyNumber;
    bool contactFound = false;  // `partyName` is from the contacts
    bool isPinCall = false;     // the number must not be shown
    std::u16string callTimer;   // the duration of the call, until five seconds after its end
    std::u16string holdTimer;   // the time on hold

    bool isCallAppearance() const { return kind == ownAppearance || kind == bridgedAppearance; }
    bool isCollectingDigits() const {  // the user dials, and the number is not complete
        return state == CS_DIALING || state == CS_CONF_DIALING || state == CS_XFER_DIALING;
    }
    // The user has dialled the party to add to a conference, or the destination of a transfer.
    bool isInSetUp() const { return state == CS_CONF_SETUP || state == CS_XFER_SETUP; }
    bool isDialling() const { return IsDialingState(state); }  // isCollectingDigits() or isInSetUp()
    // The user is talking, or waiting for an answer. False for a call for which isInSetUp() is true.
    bool isTalking() const { return isTalkingState(state); }
    bool isInUseHere() const { return InUseHere(state); }  // isDialling() or isTalking()
    bool isRinging() const { return state == CS_ALERTING; }
    bool isHeld() const { return isHeldState(state); }
    // False for a ringing call that the user ignores, and for a call that was put on hold at another phone.
    bool isWaiting() const { return waitingSince != 0; }
};

struct PhoneSnapshot {
    std::array<ButtonSnapshot, TOTAL_BUTTONS> buttons;  // by index (buttonIndex.h)
    int buttonCount = PHONE_BUTTONS;                    // of the phone and its modules

    int current = NO_BUTTON;  // the appearance that the user is on, or gets by lifting the handset
    // The appearance of the server's last text about a call, even if the server's display now shows something else. If
    // the setting CALLAPPRSELMODE is 1, the phone may choose another one.
    int lastDisplayed = NO_BUTTON;
    // The appearance that the present text on the server's display is about. NO_BUTTON if it is not about a call,
    // CallModel::FOREIGN_BUTTON if this phone does not have the appearance.
    int addressed = NO_BUTTON;
    std::u16string generalText;  // the server's text that refers to no call. Empty when the server clears the display

    TerminalModel model;
    int seconds = 0;             // since the start
    bool nativeMode = false;     // the phone is registered without a user
    bool offHook = false;        // handset, headset or speaker is in use, with or without a call
    bool stationLocked = false;  // set by CPhoneScreen, not by gather()
    bool hasRedials = false;
    bool relabelling = false;       // the keys of the side panel select buttons to relabel
    bool callersOnTopLine = false;  // as in CallModel
    Agent agent;
    bool greetingPlays = false;

    void gather();  // copies the current state. Call under the lock "Dsem"

    const ButtonSnapshot& button(int index) const;  // a button of the kind `unused` if there is none with this index
    int find(int feature) const;                    // the first button with this FeatureCode, or NO_BUTTON
    bool has(int feature) const { return find(feature) != NO_BUTTON; }
    bool isOn(int feature) const { return button(find(feature)).lamps == LampState::active; }

    // --- On any call appearance ---
    bool isTalkingOrInSetUp() const;  // the user is talking, or has dialled a complete number and waits for an answer
    bool isInUseHere() const;         // the same, or the user is still dialling
    bool allCallsIdle() const;        // no call is ringing, on hold or in use at this phone
};
