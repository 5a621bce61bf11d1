// The facts about a phone with three call appearances and "Send All", for tests of its screen.
#pragma once

#include "application/53xx/phone/screen/phoneFacts.h"

inline PhoneFacts sampleFacts(int appearances = 3) {
    PhoneFacts facts;
    for (int index = 0; index < appearances; ++index)
        facts.buttons[index] = {.kind = ButtonFacts::ownAppearance, .feature = FBID_PRIMCA, .label = u"201"};
    facts.buttons[appearances] = {
        .kind = ButtonFacts::featureButton, .feature = FEATURE_SEND_ALL_CALLS, .label = u"Send All"};
    return facts;
}

// Gives the next unused button that feature.
inline ButtonFacts& addFeature(PhoneFacts& facts, int feature, const std::u16string& label) {
    ButtonFacts& free = *std::ranges::find(facts.buttons, ButtonFacts::unused, &ButtonFacts::kind);
    return free = {.kind = ButtonFacts::featureButton, .feature = feature, .label = label};
}

// Gives the appearance a call in that state, with the lamps that go with it. `since`: PhoneFacts::seconds when the call
// began to ring or was held.
inline ButtonFacts& setCall(PhoneFacts& facts, int index, AppearanceState state, int since = 1) {
    ButtonFacts& call = facts.buttons[index];
    call.state = state;
    call.lamps = call.isInUseHere() ? LampState::active
                 : call.isRinging() ? LampState::alerting
                 : call.isHeld()    ? LampState::held
                 : state == CS_IDLE ? LampState::idle
                                    : LampState::inUseElsewhere;
    call.waitingSince = call.isRinging() || call.isHeld() ? since : 0;
    return call;
}
