#include "application/53xx/phone/screen/softKeys/softKeyPress.h"

#include <algorithm>

#include "application/53xx/phone/callModel.h"
#include "application/53xx/phone/keys/buttonPress.h"
#include "application/53xx/phone/screen/featurePress.h"
#include "application/53xx/phone/screen/logOut.h"
#include "application/53xx/phone/screen/screenTexts.h"
#include "application/53xx/phone/states/callEvents.h"
#include "application/uimgr/services/focusRequests.h"
#include "application/uimgr/services/idleTimer.h"
#include "application/uimgr/services/powerQuestions.h"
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

// These soft keys press a fixed key of the terminal. The table of call states is told what the label said.
struct TerminalSoftKey {
    SoftKey::Action action;
    ButtonAddress key;
    UserAction event;
};
constexpr TerminalSoftKey TERMINAL_SOFT_KEYS[] = {
    {hold, HOLD_KEY, UserAction::hold},
    {drop, DROP_KEY, UserAction::drop},
    {clear, DROP_KEY, UserAction::clear},
    {conference, CONFERENCE_KEY, UserAction::conference},
    {addParty, CONFERENCE_KEY, UserAction::conference},
    {join, CONFERENCE_KEY, UserAction::join},
    {transfer, TRANSFER_KEY, UserAction::transfer},
    {complete, TRANSFER_KEY, UserAction::complete},
};

void toggleCallTimer() {
    std::atomic<bool>& shown = CUIMgr::getInstance()->callTimerShown;
    shown = !shown;
    sendToTask(TASK_UIMGR, shown ? CALL_TIMER_ON : CALL_TIMER_OFF);
}

// The key that has just lit the display must not put it out again.
void LightOff() {
    if (!CIdleTimer::getInstance()->notbl_off)
        CIdleTimer::getInstance()->switchLightOff();
}

void goToSleep() {
    sendToTask(TASK_PTUNNEL, SIGN_OFF);
    CIdleTimer::getInstance()->switchLightOff();
    startSleepMode();
}

// Drops the new call and takes back the one that was held for it.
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
    return {button, m_facts.button(button).state};
}

void SoftKeyPress::followFacts() {
    if (!showsSecondPage())
        m_secondPageOf.reset();
}

void SoftKeyPress::press(const SoftKey& key) {
    if (!pressForCall(key.action, m_views.calls.selectedButton()) && !pressForPhone(key))
        pressForView(key.action);
}

bool SoftKeyPress::pressForCall(SoftKey::Action action, int button) {
    if (const auto* row = std::ranges::find(TERMINAL_SOFT_KEYS, action, &TerminalSoftKey::action);
        row != std::end(TERMINAL_SOFT_KEYS)) {
        SendDCPbtn(row->key);
        CAuserEvent(row->event, button);
        return true;
    }
    switch (action) {
        case answerAndHold:
            SendDCPbtn(HOLD_KEY);
            [[fallthrough]];
        case answer:
        case resume:
        case bridge:
            PressCAFB(button);
            return true;
        case answerAndDrop:
            dropToAnswer(button);
            return true;
        case ignore:
            alerterStopRequest();
            IgnoreAlertingCA(button);
            return true;
        case toVoiceMail:  // "Send All" on and off again: only this call goes to voice mail
            pressFeature(FEATURE_SEND_ALL_CALLS);
            pressFeature(FEATURE_SEND_ALL_CALLS);
            IgnoreAlertingCA(button);
            return true;
        case cancelSetUp:
            CancelSetup(button);
            return true;
        default:
            return false;
    }
}

bool SoftKeyPress::pressForPhone(const SoftKey& key) {
    switch (key.action) {
        case otherFeature:
            PressCAFB(key.button);
            break;
        case sendAllCalls:
            pressFeature(FEATURE_SEND_ALL_CALLS);
            break;
        case release:
            pressFeature(FEATURE_RELEASE);
            break;
        case redial:
            sendToTask(TASK_CALLLOG, REDIAL);
            break;
        case emergency:
            DialEmergency();
            break;
        case history:
            openApplication(UIAPP_CALLLOG);
            break;
        case contacts:
            sendToTask(TASK_ADDRBK, CONTACTS_OPENED_BY_PHONE);
            openApplication(UIAPP_CONTACTS);
            break;
        case timer:
            toggleCallTimer();
            break;
        case greeting:
            playOrChooseGreeting();
            break;
        case lightOff:
            LightOff();
            break;
        case logIn:
            sendToTask(TASK_PTUNNEL, OFFER_LOGIN);
            break;
        case sleepMode:
            goToSleep();
            break;
        default:
            return false;
    }
    return true;
}

void SoftKeyPress::pressForView(SoftKey::Action action) {
    switch (action) {
        case more:
            m_secondPageOf = showsSecondPage() ? std::nullopt : std::optional(selectedCall());
            return;
        case selectRow:
            return PressCAFB(m_views.buttonList()->selectedButton());
        case exitView:
            SendDCPbtn(NORMAL_DISPLAY_KEY);
            [[fallthrough]];
        case back:
            return m_views.show(PhoneView::calls);
        case cancel:
            return m_views.LeaveOverlayView();
        case dialNumber:
            return dialEditedNumber();
        case details:
            return m_views.conference.start(selectedCall().button);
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
        default:
            return;  // the panel edits the number itself
    }
}

bool SoftKeyPress::LinePressShortcut(int button) {
    const ButtonFacts& pressed = m_facts.button(button);
    if (pressed.isInSetUp())
        return pressForCall(pressed.state == CS_CONF_SETUP ? join : complete, button);
    if (pressed.isRinging() && m_facts.isTalking())
        pressForCall(hold, button);
    return false;
}

void SoftKeyPress::dialEditedNumber() {
    if (!m_views.editedNumber.empty())
        sendToTask(TASK_PHONE, AUTO_DIAL, {.digits = m_views.editedNumber});
    m_views.show(PhoneView::calls);
}

// The key gives up a number that the user is dialling, but never a call on another appearance. If it is pressed again
// before the server has answered, it must not give up its own call.
void SoftKeyPress::DialEmergency() {
    constexpr auto TIME_FOR_THE_SERVER = 2s;
    if (!m_emergencyIsDialled.passed())
        return;
    const ButtonFacts& selected = m_facts.button(m_facts.native ? NATIVE_BUTTON : m_views.calls.selectedButton());
    if (!m_facts.native && selected.state == CS_IDLE && m_facts.isInUseHere())
        return;
    m_emergencyIsDialled = TIME_FOR_THE_SERVER;
    if (!m_facts.native || selected.state == CS_DIALING)
        SendDCPbtn(DROP_KEY);
    ++callModel().emergencyDialPending;
    sendToTask(TASK_PHONE, AUTO_DIAL, {.digits = widened(setting<eDATA_PHNEMERGNUM>()), .name = textOf(SK_EMERG)});
}

void SoftKeyPress::openApplication(int application) {
    if (m_facts.stationLocked)
        powerManager->EnterScreenLock();
    else
        requestFocus(UIAPP_PHONE, application);
}

void SoftKeyPress::playOrChooseGreeting() {
    if (m_facts.greetingPlays || !m_facts.agent.currentGreeting.empty())
        eptPlayGtg(m_facts.agent.currentGreeting);
    else
        m_views.openOverlay(PhoneView::greetings);
}
