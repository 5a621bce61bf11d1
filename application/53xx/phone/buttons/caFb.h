// A button: either a call appearance, on which the user can have a call, or a feature button.
#pragma once

#include <cstdint>
#include <string>

#include "application/53xx/phone/buttons/buttonIndex.h"
#include "application/53xx/phone/buttons/buttonLamps.h"
#include "application/53xx/phone/buttons/callRecord.h"
#include "application/53xx/phone/buttons/callTimer.h"
#include "application/53xx/phone/buttons/featureCodes.h"

// Sent by the server with each label.
enum LabelFlags : uint8_t {
    LABEL_OF_MODULE = 0x01,              // the button is on a module
    LABEL_BY_USER = 0x02,                // the label was given by the user, and stored by the server
    LABEL_MAY_BE_CHANGED = 0x04,         // the user may change the label
    LABEL_OF_APPEARANCE = 0x08,          // the button is a call appearance
    LABEL_OF_BRIDGED_APPEARANCE = 0x10,  // the button is a call appearance for the extension of another phone
    LABEL_IN_UTF8 = 0x80,                // otherwise in the server's 8-bit character set (dcpCharacters.h)
};

// The configuration of a button by server and user. It survives log-offs and restarts until another user logs in.
struct ButtonConfig {
    std::u16string serverLabel;  // empty if the button is not assigned
    std::u16string userLabel;    // replaces the server's label unless empty
    uint8_t flags = 0;           // LabelFlags, but never LABEL_BY_USER
    int feature = FEATURE_NONE;  // a FeatureCode

    bool operator==(const ButtonConfig&) const = default;
};

class CCaFb {
public:
    int index = NO_BUTTON;  // see buttonIndex.h
    ButtonConfig config;
    std::u16string label;  // the displayed label, which updateLabels() derives from `config`

    bool isAssigned() const { return !config.serverLabel.empty() || index == NATIVE_BUTTON; }
    bool isCallAppearance() const { return isAssigned() && (config.flags & LABEL_OF_APPEARANCE); }
    bool isFeatureButton() const { return isAssigned() && !isCallAppearance(); }
    bool isBridged() const { return config.flags & LABEL_OF_BRIDGED_APPEARANCE; }
    bool isOwnAppearance() const { return isCallAppearance() && !isBridged(); }

    // --- Its call ---
    ButtonLamps lamps;
    std::u16string display;  // the server's text about the call, or the digits that the user has dialled so far
    CallRecord call;         // data for the call log
    CallTimer callTimer;     // the duration of the call
    CallTimer holdTimer;     // the time on hold
    // CallModel::seconds when the call began to ring or was put on hold; 0 if it is not waiting or is being ignored.
    int waitingSince = 0;

    static constexpr int NO_CONTACT = -1;
    int contactIndex = NO_CONTACT;  // the index of the contact whose name is in `display`

    // LampState::denial if the server has just refused a key: lamps.lastingState() then has the state of the call.
    LampState state() const { return lamps.callState; }
    // Sets `contactIndex`, and unless it is NO_CONTACT, also the name in `display` and `call`.
    void showContact(int contact, std::u16string_view name);
    void clearCallDetails();  // clears the text, the contact, the far end and the digits
    void Reset();             // clears the lamps and everything about the call, but keeps the labels
};
