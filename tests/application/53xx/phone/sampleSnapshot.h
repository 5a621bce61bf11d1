// A snapshot of a phone with three call appearances and "Send All", for tests of its screen.
#pragma once

#include "application/53xx/phone/screen/phoneSnapshot.h"

inline PhoneSnapshot sampleSnapshot(int appearances = 3) {
    PhoneSnapshot snapshot;
    for (int index = 0; index < appearances; ++index)
        snapshot.buttons[index] = {.kind = ButtonSnapshot::ownAppearance, .feature = FBID_PRIMCA, .label = u"201"};
    snapshot.buttons[appearances] = {
        .kind = ButtonSnapshot::featureButton, .feature = FEATURE_SEND_ALL_CALLS, .label = u"Send All"};
    return snapshot;
}

// Assigns the feature to the next unused button.
inline ButtonSnapshot& addFeature(PhoneSnapshot& snapshot, int feature, const std::u16string& label) {
    ButtonSnapshot& free = *std::ranges::find(snapshot.buttons, ButtonSnapshot::unused, &ButtonSnapshot::kind);
    return free = {.kind = ButtonSnapshot::featureButton, .feature = feature, .label = label};
}

// Puts a call in this state on the appearance, and sets the lamps to match. `since` is the value of
// PhoneSnapshot::seconds when the call began to ring or was held.
inline ButtonSnapshot& setCall(PhoneSnapshot& snapshot, int index, AppearanceState state, int since = 1) {
    ButtonSnapshot& call = snapshot.buttons[index];
    call.state = state;
    call.lamps = call.isInUseHere() ? LampState::active
                 : call.isRinging() ? LampState::alerting
                 : call.isHeld()    ? LampState::held
                 : state == CS_IDLE ? LampState::idle
                                    : LampState::inUseElsewhere;
    call.waitingSince = call.isRinging() || call.isHeld() ? since : 0;
    return call;
}
