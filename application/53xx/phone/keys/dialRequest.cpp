#include "application/53xx/phone/keys/dialRequest.h"

#include "application/53xx/phone/keys/audioPath.h"
#include "application/53xx/phone/keys/buttonPress.h"
#include "application/53xx/phone/phoneDelegates.h"
#include "application/53xx/phone/screen/dialInterrupted.h"
#include "application/53xx/phone/screen/phoneScreen.h"
#include "application/53xx/phone/states/callProgress.h"
#include "application/uimgr/services/alertTones.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/audio.h"
#include "manager/audio/audio/audioQueries.h"
#include "manager/audio/audio/push/audioPush.h"
#include "manager/data/dialPlan.h"
#include "manager/data/setting.h"

namespace {

// Returns whether the server completes the number by its own dial plan.
bool usesServerDialPlan(const AutoDialMsg& request) {
    enum { NEVER, EXCEPT_TYPED_AND_CONTACTS };
    const int mode = setting<eDATA_CTASTAT>();
    return callServerDelegate->supportsSmartEnbloc() &&
           (request.origin != AutoDialMsg::Origin::key || !request.skipsPhoneDialPlan) && mode != NEVER &&
           (mode != EXCEPT_TYPED_AND_CONTACTS || request.origin != AutoDialMsg::Origin::entry);
}

// Returns the current appearance if it is idle or already has a dial tone, otherwise the first idle one.
int appearanceToDialOn() {
    const CallModel& model = callModel();
    if (model.currentCA != NO_BUTTON) {
        const LampState state = model.buttons[model.currentCA].state();
        const bool isDialling =
            state == LampState::active && audioIsOffHook() && !isTalkingState(model.states.State(model.currentCA));
        if (state == LampState::idle || isDialling)
            return model.currentCA;
    }
    if (model.nativeMode)
        return model.buttons[NATIVE_BUTTON].state() == LampState::idle ? NATIVE_BUTTON : NO_BUTTON;
    for (const CCaFb& button : model.buttons.existing())
        if (button.isOwnAppearance() && button.state() == LampState::idle)
            return button.index;
    return NO_BUTTON;
}

// Presses the button of an appearance on which the user can dial, and returns its index. If there is none, plays an
// error tone and returns NO_BUTTON.
int seizeAppearance() {
    const int index = cannotGoOffHook() ? NO_BUTTON : appearanceToDialOn();
    if (index == NO_BUTTON) {
        tAlert_send(ALERT_ERROR_TONE);
        return NO_BUTTON;
    }
    const bool showsCalls = setting<eDATA_PHNSCRONCALL>() == 1;
    if (showsCalls)
        CPhoneScreen::GetInstance().ScrollToCA(index);
    bringHomeViewToFront(index, showsCalls);
    SendDCPbtn(index);
    return index;
}

// A phone with one line has no speaker, so the user must lift the handset. A notice asks for that, or says why the
// number cannot be dialled.
int seizeOnlyAppearance(const AutoDialMsg& request) {
    const int index = callModel().buttons.primaryAppearance();
    const AppearanceState state = callModel().states.State(index);
    CphintrptScreen& notice = CphintrptScreen::GetInstance();
    if (IsDialingState(state))
        return index;
    if (index == NO_BUTTON) {
        tAlert_send(ALERT_ERROR_TONE);
    } else if (state != CS_IDLE) {
        notice.show(CphintrptScreen::Reason::callInProgress);
    } else if (!audioIsOffHook()) {
        notice.setPending(request.name, request.digits);
        notice.show(CphintrptScreen::Reason::handsetNeeded);
    } else {
        SendDCPbtn(index);
        return index;
    }
    return NO_BUTTON;
}

}  // namespace

// Spaces and brackets do not count towards the maximum length, since otherwise the end of a PIN could be truncated.
std::vector<DialStep> dialStepsOf(const AutoDialMsg& request) {
    std::string number;
    for (size_t dialable = 0; const char16_t unit : request.digits) {
        const char character = unit <= UINT8_MAX ? static_cast<char>(unit) : ' ';
        if (is_dialable_char(character) && ++dialable > CallRecord::MAX_DIGITS)
            break;
        number += character;
    }
    const bool isSingleLine = callModel().buttons.model.isSingleLine();
    const bool smart = !isSingleLine && usesServerDialPlan(request);
    const bool usesPhoneDialPlan =
        !isSingleLine && !smart && !request.skipsPhoneDialPlan && setting<eDATA_ENHDIALSTAT>() != 0;
    const std::string characters = usesPhoneDialPlan
                                       ? dial_string_from_e164(number)
                                       : (smart && number.starts_with('+') ? "+" : "") + dialableCharacters(number);
    return dialSteps(characters, callServerDelegate->supportsEnbloc(), smart);
}

void handleDialRequest(const AutoDialMsg& request) {
    CallModel& model = callModel();
    const std::vector<DialStep> steps = dialStepsOf(request);
    if (steps.empty() || (model.nativeMode && model.emergencyDialPending == 0))
        return tAlert_send(ALERT_ERROR_TONE);
    if (CAudioPush::isPushActive())
        sendToTask(TASK_AUDIO, STOP_AUDIO_PUSH);
    if (!model.displayAcceptsDigits)
        SendDCPbtn(NORMAL_DISPLAY_KEY);
    const int index = model.buttons.model.isSingleLine() ? seizeOnlyAppearance(request) : seizeAppearance();
    if (index == NO_BUTTON)
        return;

    CallRecord& call = model.buttons[index].call;
    call.StoreDialedName(request.name);
    call.flags.autoDelete = request.autoDelete;
    call.pairingTag = request.pairingTag;
    if (steps.front().kind != DialStep::key)
        ccms_audio_offhook();
    dialStrings().dial(steps, index);
}
