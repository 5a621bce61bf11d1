#include "application/53xx/phone/keys/buttonPress.h"

#include "application/53xx/phone/agent/agentController.h"
#include "application/53xx/phone/display/serverDisplay.h"
#include "application/53xx/phone/keys/dialStrings.h"
#include "application/53xx/phone/keys/featureWatch.h"
#include "application/53xx/phone/phoneDelegates.h"
#include "application/53xx/phone/phoneTimers.h"
#include "application/53xx/phone/screen/phoneScreen.h"
#include "application/53xx/phone/states/callEvents.h"
#include "application/uimgr/services/alertTones.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/parser.h"
#include "platform/lifetime/neverDestroyed.h"

namespace {

void SendButtonMsg(ButtonAddress key) {
    sendToTask(TASK_PPARSE, BUTTON_REQUEST, {.group = key.group, .button = key.number});
}

void OnDropPressed() {
    CallModel& model = callModel();
    dialStrings().AbortStrDial();
    serverDisplay().TakeDisplayInfo();
    if (model.currentCA != NO_BUTTON && !model.buttons[model.currentCA].callTimer.isRunning())
        model.buttons[model.currentCA].call.clearDialling();  // the user may get a new dial tone on it
    model.emergencyDialPending = 0;
    CPhoneScreen::GetInstance().onDropKey();
}

}  // namespace

void SendDCPbtn(int index) {
    if (index >= 0 && index <= NATIVE_BUTTON)
        SendButtonMsg(addressOf(index));
}

void SendDCPbtn(ButtonAddress key) {
    SendButtonMsg(key);
    if (key == DROP_KEY)
        OnDropPressed();
}

void PressCAFB(int index) {
    if (isPhoneOrModuleButton(index)) {
        const CCaFb& button = callModel().buttons[index];
        if (button.isCallAppearance())
            CAuserEvent(UserAction::lineKey, index);
        else if (button.config.feature == FEATURE_SWAP)
            CAuserEvent(UserAction::swap);
        featureWatch().onPress(button);
        agentController().onPress(button);
    }
    SendDCPbtn(index);
}

// Without a connection to the server, "Drop" would end the user's call locally, but the ringing one could not be
// answered.
void dropToAnswer(int ringing) {
    constexpr auto DROP_DELAY = 500ms;
    static NeverDestroyed<MessageTimer> timer;
    if (callServerDelegate->isDisconnected())
        return playErrorTone();
    SendButtonMsg(DROP_KEY);
    timer->start(DROP_DELAY, TASK_PHONE, PHONE_TIMER, {PhoneTimer::answerAfterDrop, ringing});
}

void answerAfterDrop(int ringing) {
    if (callModel().buttons[ringing].lamps.lastingState() == LampState::alerting)
        PressCAFB(ringing);
}

void IgnoreAlertingCA(int index) {
    callModel().buttons[index].waitingSince = 0;
    CPhoneScreen::GetInstance().SelectAfterRelease(index);
}
