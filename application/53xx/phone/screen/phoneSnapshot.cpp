#include "application/53xx/phone/screen/phoneSnapshot.h"

#include <algorithm>

#include "application/53xx/phone/callModel.h"
#include "application/53xx/phone/phoneDelegates.h"
#include "manager/audio/audio/audioQueries.h"
#include "manager/audio/audio/greeting/greetingPlayer.h"

namespace {

ButtonSnapshot::Kind kindOf(const CCaFb& button) {
    if (!button.isCallAppearance())
        return button.isAssigned() ? ButtonSnapshot::featureButton : ButtonSnapshot::unused;
    return button.isBridged() ? ButtonSnapshot::bridgedAppearance : ButtonSnapshot::ownAppearance;
}

// CallStates has no entry for NATIVE_BUTTON.
AppearanceState stateOfNativeButton(const CallModel& model) {
    switch (model.buttons[NATIVE_BUTTON].lamps.lastingState()) {
        case LampState::idle:
            return CS_IDLE;
        case LampState::alerting:
            return CS_ALERTING;
        case LampState::held:
        case LampState::softHeld:
            return CS_HELD;
        default:
            return model.lastNativeCode == NATIVE_DIALLING ? CS_DIALING : CS_ACTIVE;
    }
}

// Some servers put the letter of the appearance before its label, as in "a=".
std::u16string labelOf(const CCaFb& button) {
    const bool hasLetter = button.isCallAppearance() && button.label.size() > 2 && button.label[1] == u'=';
    return button.label.substr(hasLetter ? 2 : 0);
}

ButtonSnapshot snapshotOf(const CCaFb& button, const CallModel& model) {
    return {.kind = kindOf(button),
            .feature = button.config.feature,
            .label = labelOf(button),
            .state = button.index == NATIVE_BUTTON ? stateOfNativeButton(model) : model.states.State(button.index),
            .nativeCode = model.states.SwitchState(button.index),
            .lamps = button.lamps.lastingState(),
            .statusRate = button.lamps.statusRate,
            .selectRate = button.lamps.selectRate,
            .waitingSince = button.waitingSince,
            .display = button.display,
            .digits = button.call.digits(),
            .partyName = button.call.name(),
            .partyNumber = button.call.number(),
            .contactFound = button.contactIndex != CCaFb::NO_CONTACT,
            .isPinCall = button.call.flags.privateNumber,
            .callTimer = button.callTimer.text(),
            .holdTimer = button.holdTimer.text()};
}

}  // namespace

void PhoneSnapshot::gather() {
    const CallModel& calls = callModel();
    for (int index = 0; index < TOTAL_BUTTONS; ++index)
        buttons[index] = snapshotOf(calls.buttons[index], calls);
    buttonCount = calls.buttons.buttonCount();
    current = calls.currentCA;
    lastDisplayed = calls.lastDisplayedCA;
    addressed = calls.DisplayCA();
    generalText = calls.generalText;
    model = calls.buttons.model;
    seconds = calls.seconds;
    nativeMode = calls.nativeMode;
    offHook = audioIsOffHook();
    hasRedials = redialListLength() > 0;
    relabelling = model.hasPanelKeys() && isRelabelling();
    callersOnTopLine = calls.callersOnTopLine;
    agent = calls.agent;
    greetingPlays = isGreetingPlaying();
}

const ButtonSnapshot& PhoneSnapshot::button(int index) const {
    static const ButtonSnapshot UNUSED;
    return index >= 0 && index < std::ssize(buttons) ? buttons[index] : UNUSED;
}

int PhoneSnapshot::find(int feature) const {
    for (int index = 0; index < buttonCount; ++index)
        if (buttons[index].feature == feature)
            return index;
    return NO_BUTTON;
}

bool PhoneSnapshot::isTalkingOrInSetUp() const {
    return std::ranges::any_of(buttons,
                               [](const ButtonSnapshot& call) { return call.isTalking() || call.isInSetUp(); });
}

bool PhoneSnapshot::isInUseHere() const {
    return std::ranges::any_of(buttons, &ButtonSnapshot::isInUseHere);
}

bool PhoneSnapshot::allCallsIdle() const {
    return std::ranges::all_of(
        buttons, [](const ButtonSnapshot& call) { return call.state == CS_IDLE || call.state == CS_BRIDGED; });
}
