#include "application/53xx/phone/states/lampStimuli.h"

#include "application/53xx/phone/agent/agentController.h"
#include "application/53xx/phone/lamps/phoneLeds.h"
#include "application/53xx/phone/screen/phoneScreen.h"
#include "application/53xx/phone/states/callEvents.h"
#include "application/53xx/phone/states/callProgress.h"
#include "application/uimgr/services/alertTones.h"
#include "manager/graphics/display/displayState.h"

namespace {

constexpr int GROUP_OF_HISTORY_LAMP = 3;

// Returns nullptr if this phone has no such button.
CCaFb* buttonAt(ButtonAddress address) {
    CallModel& model = callModel();
    const int index = model.buttons.ButtonToCA(address);
    if (model.nativeMode)
        return index == 0 ? &model.buttons[NATIVE_BUTTON] : nullptr;
    return index == NO_BUTTON ? nullptr : &model.buttons[index];
}

void handleLampWithoutButton(ButtonAddress lamp, LampRate rate, LampKind kind) {
    if (lamp.group == 0 && rate == LampRate::denial && CPhoneScreen::GetInstance().isShown())
        playErrorTone();
    if (lamp == MESSAGE_LAMP && kind == LampKind::status && !callModel().nativeMode)
        callModel().messageLamp = rate;
    // Only a small-office server controls the LED of the key "History".
    if (lamp.group == GROUP_OF_HISTORY_LAMP && isZpxMode)
        ledSetLed22FromRate(rate);
}

void handleDenial(const CCaFb& button) {
    const int feature = button.config.feature;
    playErrorTone();
    if (button.isCallAppearance())
        CAswMsgEvent(LampEvent::denied, button.index);
    else if (feature == FEATURE_SWAP)
        CAswMsgEvent(LampEvent::swapDenied);
    else if (feature == FEATURE_CONFERENCE_DISPLAY || feature == FEATURE_SILENCE_PARTY)
        CPhoneScreen::GetInstance().conferenceKeyDenied();
}

std::optional<LampRate> statusLampOf(int code) {
    constexpr int LAST_CALL_STATE = 19;
    switch (code) {
        case NATIVE_IDLE:
            return LampRate::off;
        case NATIVE_RINGING:
            return LampRate::ringing;
        case NATIVE_HELD:
        case NATIVE_CONFERENCE_HELD:
            return LampRate::held;
        case NATIVE_SOFT_HELD:
        case NATIVE_CONFERENCE_SOFT_HELD:
            return LampRate::softHeld;
        case NATIVE_DENIED:
            return LampRate::denial;
        default:
            if ((code >= NATIVE_DIALLING && code <= LAST_CALL_STATE) || code == NATIVE_FULL_CONFERENCE)
                return LampRate::steady;
            return std::nullopt;
    }
}

}  // namespace

void handleLamp(ButtonAddress lamp, LampRate rate, LampKind kind) {
    CCaFb* button = buttonAt(lamp);
    if (!button)
        return handleLampWithoutButton(lamp, rate, kind);
    callProgress().LampProc(*button, rate, kind);
    if (kind == LampKind::status && rate == LampRate::denial)
        handleDenial(*button);
    agentController().updateLogOutTimer();
}

void handleNativeCallState(ButtonAddress address, int code) {
    CallModel& model = callModel();
    CCaFb* button = buttonAt(address);
    if (!button)
        return;
    if (model.states.NativeCS(code, button->index) && IsDialingState(model.states.State(button->index)))
        CPhoneScreen::GetInstance().ScrollToCA(button->index);
    CallFlags& flags = button->call.flags;
    flags.pickedUp |= code == NATIVE_PICKED_UP;
    flags.forwarded |= code == NATIVE_FORWARDED;
    flags.talkPath |= code == NATIVE_TALKING;

    const auto rate = statusLampOf(code);
    if (!rate)
        return;
    if (*rate == LampRate::denial)
        playErrorTone();
    if (model.nativeMode)
        model.lastNativeCode = code;
    callProgress().LampProc(*button, *rate, LampKind::status);
}
