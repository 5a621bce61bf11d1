#include "application/53xx/phone/screen/softKeys/softKeyPress.h"

#include "application/53xx/phone/callModel.h"
#include "application/53xx/phone/keys/buttonPress.h"
#include "application/53xx/phone/screen/featurePress.h"
#include "application/53xx/phone/screen/logOut.h"
#include "application/53xx/phone/screen/screenTexts.h"
#include "application/53xx/phone/states/callEvents.h"
#include "application/uimgr/services/focusRequests.h"
#include "application/uimgr/services/idleTimer.h"
#include "application/uimgr/services/powerDelegate.h"
#include "application/uimgr/services/uiMgr.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/contacts.h"
#include "core/messages/to/phone.h"
#include "core/messages/to/tunnel.h"
#include "core/messages/to/uiManager.h"
#include "core/text/widenedText.h"
#include "manager/audio/audio/alert/alerter.h"
#include "manager/audio/audio/greeting/greetingPlayer.h"
#include "manager/data/setting.h"
#include "manager/graphics/panel/sleepMode.h"

namespace {

using enum SoftKey::Action;

// Presses a fixed key of the terminal. What that means depends on the soft key, so CallStates gets `event`, too.
void pressTerminalKey(ButtonAddress key, UserAction event, int call) {
    SendDCPbtn(key);
    CAuserEvent(event, call);
}

// Switches "Send All" on and off again, so that only this call goes to voice mail.
void sendToVoiceMail(int call) {
    pressFeature(FEATURE_SEND_ALL_CALLS);
    pressFeature(FEATURE_SEND_ALL_CALLS);
    IgnoreAlertingCA(call);
}

void toggleCallTimer() {
    std::atomic<bool>& shown = CUIMgr::getInstance()->callTimerShown;
    shown = !shown;
    sendToTask(TASK_UIMGR, shown ? CALL_TIMER_ON : CALL_TIMER_OFF);
}

// If the press of this key has just switched the backlight on, it stays on.
void LightOff() {
    if (!CIdleTimer::getInstance()->notbl_off)
        CIdleTimer::getInstance()->switchLightOff();
}

void goToSleep() {
    sendToTask(TASK_PTUNNEL, SIGN_OFF);
    CIdleTimer::getInstance()->switchLightOff();
    startSleepMode();
}

// Drops the new call, and resumes the one that was held for it.
void CancelSetup(int button) {
    const int held = callModel().states.PartnerCA(button);
    SendDCPbtn(DROP_KEY);
    if (held != NO_BUTTON)
        SendDCPbtn(held);
    CAuserEvent(UserAction::cancel, button);
}

}  // namespace

SoftKeyPress::Call SoftKeyPress::selectedCall() const {
    const int button = m_views.calls.selectedButton();
    return {button, m_snapshot.button(button).state};
}

void SoftKeyPress::applySnapshot() {
    if (!showsSecondPage())
        m_secondPageOf.reset();
}

void SoftKeyPress::press(const SoftKey& key) {
    pressFor(m_views.calls.selectedButton(), key);
}

// Without a default, so that the compiler reports an action that is not handled.
void SoftKeyPress::pressFor(int call, const SoftKey& key) {
    switch (key.action) {
        // For a call
        case hold:
            return pressTerminalKey(HOLD_KEY, UserAction::hold, call);
        case drop:
            return pressTerminalKey(DROP_KEY, UserAction::drop, call);
        case clear:
            return pressTerminalKey(DROP_KEY, UserAction::clear, call);
        case conference:
        case addParty:
            return pressTerminalKey(CONFERENCE_KEY, UserAction::conference, call);
        case join:
            return pressTerminalKey(CONFERENCE_KEY, UserAction::join, call);
        case transfer:
            return pressTerminalKey(TRANSFER_KEY, UserAction::transfer, call);
        case complete:
            return pressTerminalKey(TRANSFER_KEY, UserAction::complete, call);
        case answerAndHold:
            SendDCPbtn(HOLD_KEY);
            return PressCAFB(call);
        case answer:
        case resume:
        case bridge:
            return PressCAFB(call);
        case answerAndDrop:
            return dropToAnswer(call);
        case ignore:
            alerterStopRequest();
            return IgnoreAlertingCA(call);
        case toVoiceMail:
            return sendToVoiceMail(call);
        case cancelSetUp:
            return CancelSetup(call);
        case details:
            return m_views.conference.start(call);

        // For the phone
        case otherFeature:
            return PressCAFB(key.button);
        case sendAllCalls:
            pressFeature(FEATURE_SEND_ALL_CALLS);
            return;
        case release:
            pressFeature(FEATURE_RELEASE);
            return;
        case redial:
            sendToTask(TASK_CALLLOG, REDIAL);
            return;
        case emergency:
            return DialEmergency();
        case history:
            return openApplication(UIAPP_CALLLOG);
        case contacts:
            sendToTask(TASK_ADDRBK, CONTACTS_OPENED_BY_PHONE);
            return openApplication(UIAPP_CONTACTS);
        case timer:
            return toggleCallTimer();
        case greeting:
            return playOrChooseGreeting();
        case lightOff:
            return LightOff();
        case logIn:
            sendToTask(TASK_PTUNNEL, OFFER_LOGIN);
            return;
        case sleepMode:
            return goToSleep();

        // For the other views
        case more:
            m_secondPageOf = showsSecondPage() ? std::nullopt : std::optional(selectedCall());
            return;
        case selectRow:
            return PressCAFB(m_views.buttonList()->selectedButton());
        case exitView:
            SendDCPbtn(NORMAL_DISPLAY_KEY);
            return m_views.show(PhoneView::calls);
        case back:
            return m_views.show(PhoneView::calls);
        case cancel:
            return m_views.LeaveOverlayView();
        case dialNumber:
            return dialEditedNumber();
        case silenceParty:
            return m_views.conference.silenceSelected();
        case dropParty:
            return m_views.conference.dropSelected();
        case refreshParties:
            return m_views.conference.refresh();
        case askLogOut:
            return m_views.openOverlay(PhoneView::logOut);
        case logOut:
            beginLogOut();
            return m_views.show(PhoneView::calls);

        case none:
        case backspace:  // the panel handles this and the next one
        case clearNumber:
            return;
    }
}

bool SoftKeyPress::LinePressShortcut(int button) {
    const ButtonSnapshot& pressed = m_snapshot.button(button);
    if (pressed.isInSetUp()) {
        pressFor(button, pressed.state == CS_CONF_SETUP ? join : complete);
        return true;
    }
    if (pressed.isRinging() && m_snapshot.isTalkingOrInSetUp())
        pressFor(button, hold);  // holds the active call. Pressing the button then answers the ringing one
    return false;
}

void SoftKeyPress::dialEditedNumber() {
    if (!m_views.editedNumber.empty())
        sendToTask(TASK_PHONE, AUTO_DIAL, {.digits = m_views.editedNumber});
    m_views.show(PhoneView::calls);
}

// The key discards a number that the user is dialling, but never drops a call on another appearance. If it is pressed
// again before the server has responded, it must not drop its own call.
void SoftKeyPress::DialEmergency() {
    constexpr auto SERVER_RESPONSE_TIME = 2s;
    if (!m_ignoreEmergencyKeyUntil.passed())
        return;
    const ButtonSnapshot& selected =
        m_snapshot.button(m_snapshot.nativeMode ? NATIVE_BUTTON : m_views.calls.selectedButton());
    if (!m_snapshot.nativeMode && selected.state == CS_IDLE && m_snapshot.isInUseHere())
        return;
    m_ignoreEmergencyKeyUntil = SERVER_RESPONSE_TIME;
    if (!m_snapshot.nativeMode || selected.state == CS_DIALING)
        SendDCPbtn(DROP_KEY);
    ++callModel().emergencyDialPending;
    sendToTask(TASK_PHONE, AUTO_DIAL, {.digits = widened(setting<eDATA_PHNEMERGNUM>()), .name = textOf(SK_EMERG)});
}

void SoftKeyPress::openApplication(int application) {
    if (m_snapshot.stationLocked)
        powerManager->EnterScreenLock();
    else
        requestFocus(UIAPP_PHONE, application);
}

void SoftKeyPress::playOrChooseGreeting() {
    if (m_snapshot.greetingPlays || !m_snapshot.agent.currentGreeting.empty())
        eptPlayGtg(m_snapshot.agent.currentGreeting);
    else
        m_views.openOverlay(PhoneView::greetings);
}
