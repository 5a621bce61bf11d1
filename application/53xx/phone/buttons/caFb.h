// One button: a call appearance, on which the user has a call, or a feature button.
#pragma once

#include <cstdint>
#include <string>

#include "application/53xx/phone/buttons/buttonIndex.h"
#include "application/53xx/phone/buttons/buttonLamps.h"
#include "application/53xx/phone/buttons/callRecord.h"
#include "application/53xx/phone/buttons/callTimer.h"
#include "application/53xx/phone/buttons/featureCodes.h"

// The server sends these with each label.
enum LabelFlags : uint8_t {
    LABEL_OF_MODULE = 0x01,       // the button is on a module
    LABEL_BY_USER = 0x02,         // the user has given the label, and the server sends it back
    LABEL_MAY_BE_CHANGED = 0x04,  // the user may give the button another label
    LABEL_OF_APPEARANCE = 0x08,   // the button is a call appearance
    LABEL_OF_BRIDGED = 0x10,      // the button is a call appearance of another phone's extension
    LABEL_IN_UTF8 = 0x80,         // not in the server's characters of eight bits
};

// How the server and the user have set a button up. It outlasts log-offs and restarts, until another user logs in.
struct ButtonConfig {
    std::u16string serverLabel;  // empty: the button has no use
    std::u16string userLabel;    // shown in place of the server's; empty: the user has given none
    uint8_t flags = 0;           // LabelFlags, but never LABEL_BY_USER
    int feature = FEATURE_NONE;  // a FeatureCode

    bool operator==(const ButtonConfig&) const = default;
};

class CCaFb {
public:
    int index = NO_BUTTON;  // counts all buttons. NATIVE_BUTTON is the call appearance of a phone without a user
    ButtonConfig config;
    std::u16string label;  // as the phone shows it: updateLabels() makes it from `config`

    bool isAssigned() const { return !config.serverLabel.empty() || index == NATIVE_BUTTON; }
    bool isCallAppearance() const { return isAssigned() && (config.flags & LABEL_OF_APPEARANCE); }
    bool isFeatureButton() const { return isAssigned() && !isCallAppearance(); }
    bool isBridged() const { return config.flags & LABEL_OF_BRIDGED; }
    bool isOwnAppearance() const { return isCallAppearance() && !isBridged(); }

    // --- Its call ---
    ButtonLamps lamps;
    std::u16string display;  // what the server writes about the call, or the digits that the user has dialled so far
    CallRecord call;         // what the call log is to say about it
    CallTimer callTimer;     // how long the call has lasted
    CallTimer holdTimer;     // how long it has been on hold
    // CallModel::seconds when the call began to ring or was put on hold. 0: it does not wait, or the user ignores it.
    int waitingSince = 0;

    static constexpr int NO_CONTACT = -1;
    int contactIndex = NO_CONTACT;  // the index of the contact whose name stands in `display`

    // LampState::denial while the server refuses a key: ButtonLamps::lastingState() then has the state of the call.
    LampState state() const { return lamps.callState; }
    // Sets `contactIndex`, and puts the name into `display` and into `call`. With NO_CONTACT it only sets
    // `contactIndex`.
    void showContact(int contact, std::u16string_view name);
    void clearCallDetails();  // forgets the text, the contact, the other party and the digits
    void Reset();             // forgets the lamps and everything about calls. The labels stay
};
