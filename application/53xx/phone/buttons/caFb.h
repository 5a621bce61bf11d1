// One call appearance or feature button.
#pragma once

#include <cstdint>
#include <string>

#include "application/53xx/phone/buttons/buttonIndex.h"
#include "application/53xx/phone/buttons/buttonLamps.h"
#include "application/53xx/phone/buttons/callRecord.h"
#include "application/53xx/phone/buttons/callTimer.h"
#include "application/53xx/phone/buttons/featureCodes.h"

// The octet that comes with a label from the server.
enum LabelFlags : uint8_t {
    LABEL_OF_MODULE = 0x01,
    LABEL_MAY_BE_CHANGED = 0x04,  // by the user
    LABEL_OF_APPEARANCE = 0x08,
    LABEL_OF_BRIDGED = 0x10,  // an appearance of somebody else's extension
    LABEL_IN_UTF8 = 0x80,
};

// What a button is. It outlives calls, log-offs and restarts.
struct ButtonSetUp {
    std::u16string administered;  // the server's label; a button without one is not in use
    std::u16string userLabel;
    uint8_t flags = 0;
    int feature = FEATURE_NONE;

    bool operator==(const ButtonSetUp&) const = default;
};

class CCaFb {
public:
    int index = NO_BUTTON;
    ButtonSetUp setUp;
    std::u16string label;  // as it is shown: the user's before the server's, with the letter of CADISPMODE

    bool isAssigned() const { return !setUp.administered.empty() || index == NATIVE_BUTTON; }
    bool isCallAppearance() const { return isAssigned() && (setUp.flags & LABEL_OF_APPEARANCE); }
    bool isFeatureButton() const { return isAssigned() && !isCallAppearance(); }
    bool isBridged() const { return setUp.flags & LABEL_OF_BRIDGED; }
    bool isOwnAppearance() const { return isCallAppearance() && !isBridged(); }

    // --- Its call ---
    ButtonLamps lamps;
    std::u16string display;  // the server's text for it, or the digits so far; without "a=" and blanks at the end
    CallRecord call;
    CallTimer callTimer, holdTimer;
    int waitSince = 0;  // the phone's second in which it began to ring or was held; 0: nobody waits

    static constexpr int NO_CONTACT = -1;
    int contactIndex = NO_CONTACT;  // of the contact whose name stands in the display

    LampState state() const { return lamps.callState; }
    void showContact(int contact, std::u16string_view name);
    void forgetCallDetails();  // display, party and digits
    void Reset();              // everything but what it is
};
