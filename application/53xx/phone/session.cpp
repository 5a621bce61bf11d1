#include "application/53xx/phone/session.h"

#include "application/53xx/phone/agent/agentController.h"
#include "application/53xx/phone/callNotifier.h"
#include "application/53xx/phone/display/serverClock.h"
#include "application/53xx/phone/display/serverDisplay.h"
#include "application/53xx/phone/keys/dialStrings.h"
#include "application/53xx/phone/keys/digitEcho.h"
#include "application/53xx/phone/labels/serverLabels.h"
#include "application/53xx/phone/labels/shownLabels.h"
#include "application/53xx/phone/lamps/phoneLeds.h"
#include "application/53xx/phone/screen/phoneScreen.h"
#include "application/53xx/phone/states/callProgress.h"
#include "application/uimgr/services/buttonModules.h"
#include "core/messages/sendToTask.h"
#include "manager/audio/audio/alert/alerter.h"
#include "manager/data/dataMgr.h"
#include "manager/data/setting.h"

namespace {

void clearUser() {
    agentController().logOff();
    serverLabels().logOff();
    callModel().hasUser = false;
}

}  // namespace

void setNativeMode(bool on) {
    CallModel& model = callModel();
    model.states.SetNativeMode(callServerDelegate->sendsCallStates());  // despite its name, sets native call states
    model.nativeMode = on;
    PhoneLeds::claimHistoryLed(on);
}

// The previous user may not have logged off, but may have been replaced by the server.
void HandleUserLogin(CallServerDelegate::User user) {
    if (callModel().hasUser && user != CallServerDelegate::User::same)
        clearUser();
    callModel().hasUser = user != CallServerDelegate::User::none;
    if (user == CallServerDelegate::User::another) {
        CDataMgr::getInstance()->loadDefault(eDATA_WMLUID);
        serverLabels().onNewUser();
    }
    updateLabels();
    CPhoneScreen::GetInstance().ShowCAView();
    showUserInTopLine();
}

void showUserInTopLine() {
    callNotifier().showExtension();
    callNotifier().resendSymbols();
    serverClock().SendDateTimeToTopLine();
}

void discardCalls() {
    CallModel& model = callModel();
    alerterStopRequest();
    dialStrings().AbortStrDial();
    discardDigitsTypedAhead();
    callProgress().reset();
    serverDisplay().reset();
    for (CCaFb& button : model.buttons.all())
        button.Reset();
    model.states.init();
    model.currentCA = model.lastDisplayedCA = NO_BUTTON;
    model.lastNativeCode = NATIVE_IDLE;
    model.messageLamp = LampRate::off;
    sendToTask(TASK_TOPLINE, TOP_LINE_RESET);
    buttonModules->renewLamps();
    CPhoneScreen::GetInstance().reset();
}

// The buttons keep their labels, which are still valid if the same user returns.
void LogOff() {
    if (setting<eDATA_CALL_LOG_JOURNAL>() == 1)
        sendToTask(TASK_CALLLOG, EXPECT_OFFLINE_CALLS);
    clearUser();
    discardCalls();
    setNativeMode(false);
    serverClock().reset();
    callModel().emergencyDialPending = 0;
}
