#include "application/53xx/phone/states/callProgress.h"

#include "application/53xx/phone/agent/agentController.h"
#include "application/53xx/phone/callLog/callEntries.h"
#include "application/53xx/phone/display/serverDisplay.h"
#include "application/53xx/phone/keys/digitEcho.h"
#include "application/53xx/phone/keys/featureWatch.h"
#include "application/53xx/phone/phoneTimers.h"
#include "application/53xx/phone/screen/phoneScreen.h"
#include "application/53xx/phone/states/autoAnswer.h"
#include "application/53xx/phone/states/callEvents.h"
#include "application/uimgr/services/focusRequests.h"
#include "application/uimgr/services/uiMgr.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/idleTimer.h"
#include "core/messages/to/options.h"
#include "core/messages/to/uiManager.h"
#include "manager/audio/audio/audioQueries.h"
#include "manager/audio/audio/push/audioPush.h"
#include "manager/data/setting.h"
#include "platform/lifetime/neverDestroyed.h"

namespace {

constexpr auto LAMP_DELAY = 40ms;

CPhoneScreen& screen() {
    return CPhoneScreen::GetInstance();
}

bool cursorFollowsSelection() {
    return setting<eDATA_CALLAPPRSELMODE>() == 1;
}

}  // namespace

CallProgress& callProgress() {
    static NeverDestroyed<CallProgress> progress;
    return *progress;
}

void bringHomeViewToFront(int index, bool isEnabled) {
    const CallModel& model = callModel();
    const bool isLookingUp = CUIMgr::getInstance()->getFocusApp() == UIAPP_WEB &&
                             model.states.any([](AppearanceState state) { return state == CS_XFER_DIALING; });
    if (isZpxMode)
        requestFocus(UIAPP_PHONE, UIAPP_REMOTEAPP);
    else if (isEnabled && !model.nativeMode && !isLookingUp && screen().isListed(index))
        screen().bringCallsToFront();
}

// A steady status lamp is ambiguous without the select lamp, which the server may change a moment later.
void CallProgress::LampProc(CCaFb& button, LampRate rate, LampKind kind) {
    LampRate& lamp = kind == LampKind::status ? button.lamps.statusRate : button.lamps.selectRate;
    if (std::exchange(lamp, rate) == rate)
        return;
    if (kind == LampKind::status) {
        agentController().ApplyCallCenterLamp(button);
        featureWatch().onLampChanged(button);
    }
    const int index = button.index;
    const bool isUnambiguous = kind == LampKind::status
                                   ? rate != LampRate::steady
                                   : rate == LampRate::off && !button.lamps.isLit() && !m_updatePending[index];
    if (isUnambiguous) {
        CallStateUpdate(button);
    } else if (!m_updatePending[index]) {
        m_updatePending.set(index);
        m_lampTimers[index].start(LAMP_DELAY, TASK_PHONE, PHONE_TIMER, {PhoneTimer::lampsSettled, index});
    }
}

void CallProgress::onLampsSettled(int index) {
    if (m_updatePending[index] && !m_lampTimers[index].isRunning())
        CallStateUpdate(m_model.buttons[index]);
}

void CallProgress::CallStateUpdate(CCaFb& button) {
    m_updatePending.reset(button.index);
    m_lampTimers[button.index].cancel();
    const LampState before = button.state();
    button.lamps.DeriveCallState(button.isCallAppearance());
    updateSelectLamp(button);
    agentController().checkRequestedWorkModes();
    featureWatch().stopRecordingDigits();
    if (button.state() == before) {
        if (button.isCallAppearance() && before == LampState::idle)
            discardCall(button);
    } else if (button.isCallAppearance()) {
        discardUnrelatedKeyPress(button);
        updateAppearance(button);
    } else {
        featureWatch().onStateChanged(button);
    }
}

// Discards the last key press unless it can have caused this change: a key never makes the phone ring, and one that was
// pressed before the previous change has not caused this one.
void CallProgress::discardUnrelatedKeyPress(const CCaFb& button) {
    const auto before = std::exchange(m_lastChange[button.index], KeyPress::Clock::now());
    if (button.state() == LampState::alerting || causingKeyPress.pressed < before)
        causingKeyPress = {};
}

void CallProgress::updateSelectLamp(const CCaFb& button) {
    const int index = button.index;
    if (button.isCallAppearance() && button.lamps.selectRate == LampRate::steady) {
        if (std::exchange(m_model.currentCA, index) != index || !audioIsOffHook())
            screen().SelectChangedCA(index);
    } else if (index == m_model.currentCA) {
        m_model.currentCA = NO_BUTTON;
        screen().SelectAfterSelectedChange(index);
        m_lastHeldCA = isHeldState(m_model.states.State(index)) ? index : NO_BUTTON;
    }
}

void CallProgress::updateAppearance(CCaFb& button) {
    // A held call that rings to remind the user is still treated as held.
    const bool isReminder = button.lamps.previousState == LampState::alerting && button.callTimer.isRunning();
    const LampState before = isReminder ? LampState::held : button.lamps.previousState;
    switch (button.state()) {
        case LampState::idle:
            return becomeIdle(button, before);
        case LampState::held:
        case LampState::softHeld:
            return becomeHeld(button, before);
        case LampState::alerting:
            return becomeAlerting(button, before);
        case LampState::active:
            return becomeActive(button, before);
        case LampState::inUseElsewhere:
            return becomeInUseElsewhere(button, before);
        case LampState::denial:
            return;
    }
}

void CallProgress::becomeIdle(CCaFb& button, LampState before) {
    const int index = button.index;
    CAswMsgEvent(LampEvent::idle, index);
    agentController().endGreeting(before == LampState::active);
    button.waitingSince = 0;
    button.holdTimer.reset();
    if (before == LampState::alerting) {
        sendToTask(TASK_OPTIONS, RINGING_CALL_GONE);
        logMissedCall(button);
        screen().SelectAfterRelease(index);
    } else {
        logEndedCall(button);
        if (before == LampState::active)
            screen().SelectHeldOnIdle(index);
        else if (before == LampState::held || before == LampState::softHeld)
            screen().SelectCurrentCA(index);
    }
    discardCall(button);
    button.call = {};
    featureWatch().onCallEnd(index);
    screen().endConferenceList(index);
}

void CallProgress::discardCall(CCaFb& button) {
    button.clearCallDetails();
    for (int* reference : {&m_model.lastDisplayedCA, &m_lastHeldCA})
        if (*reference == button.index)
            *reference = NO_BUTTON;
    if (m_model.nativeMode)
        m_model.display.erase();
}

void CallProgress::becomeHeld(CCaFb& button, LampState before) {
    const bool isSoft = button.state() == LampState::softHeld;
    CAswMsgEvent(isSoft ? LampEvent::softHeld : LampEvent::held, button.index);
    if (before == LampState::active || before == LampState::inUseElsewhere)
        button.waitingSince = before == LampState::active ? m_model.seconds : 0;
    button.callTimer.moveToBackground();
    if (isSoft)
        button.holdTimer.reset();
    else if (button.callTimer.isRunning() && before != LampState::inUseElsewhere)
        button.holdTimer.run(CallTimer::Mode::foreground);
}

void CallProgress::becomeAlerting(CCaFb& button, LampState before) {
    CAswMsgEvent(LampEvent::alerting, button.index);
    if (before == LampState::idle) {
        button.waitingSince = m_model.seconds;
        button.callTimer.reset();
        screen().SelectNewCall(button.index);
        autoAnswer().AutoAnsCA(button);
    }
    if (before != LampState::held && before != LampState::softHeld)
        button.holdTimer.reset();
    bringHomeViewToFront(button.index, setting<eDATA_PHNSCRONALERT>() == 1);
    if (cursorFollowsSelection() && m_model.anyCall(LampState::active)) {
        if (const int chosen = screen().SelectRememberedCA(); chosen != NO_BUTTON)
            m_model.lastDisplayedCA = chosen;
    } else if (cursorFollowsSelection() && m_lastHeldCA != NO_BUTTON) {
        screen().SelectHeldCA(m_model.lastDisplayedCA = m_lastHeldCA);
    }
    if (screen().view() == PhoneView::logOut)  // logging out would end the call
        screen().LeaveSpecialView();
    sendToTask(TASK_IDLETIMER, PHONE_IN_USE);
    sendToTask(TASK_OPTIONS, CALL_RINGS);
}

void CallProgress::becomeActive(CCaFb& button, LampState before) {
    const int index = button.index;
    CAswMsgEvent(LampEvent::active, index);
    keepDialledDigits(button, before == LampState::idle);
    button.waitingSince = 0;
    button.holdTimer.reset();
    sendToTask(TASK_AUDIO, STOP_AUDIO_PUSH);
    if (audioIsOffHook())  // otherwise the user has just hung up, and may be typing in an editor again
        sendToTask(TASK_UIMGR, TEXT_MODE_END);

    const bool isAnswered =
        before == LampState::alerting || (before == LampState::inUseElsewhere && m_justAnsweredCA == index);
    if (isAnswered) {
        autoAnswer().announce(button);
        agentController().greet(button);
    }
    if (before == LampState::alerting) {
        logCallStart(button, CallKind::answered, CallTimer::Mode::foreground);
        screen().SelectCA(index);
        return bringHomeViewToFront(index, setting<eDATA_PHNSCRONANS>() == 1);
    }
    if (button.callTimer.isRunning() || index == NATIVE_BUTTON) {
        button.callTimer.run(CallTimer::Mode::foreground);
    } else if (serverDisplay().showsDialledCall(index)) {
        logCallStart(button, CallKind::outgoing, CallTimer::Mode::foreground);
        CAswMsgEvent(LampEvent::proceeding, index);
    } else {
        button.callTimer.reset();
    }
    if (before != LampState::idle)
        return;
    if (button.config.feature != FEATURE_UNFOLLOWED_APPEARANCE)
        screen().FollowNewCall(index);
    bringHomeViewToFront(index, setting<eDATA_PHNSCRONCALL>() == 1);
}

void CallProgress::becomeInUseElsewhere(CCaFb& button, LampState before) {
    CAswMsgEvent(LampEvent::inUseElsewhere, button.index);
    button.waitingSince = 0;
    button.holdTimer.reset();
    m_justAnsweredCA = before == LampState::alerting ? button.index : NO_BUTTON;
    if (before == LampState::alerting) {
        logCallStart(button, CallKind::answered, CallTimer::Mode::background);
        screen().SelectAfterRelease(button.index);
    } else if (button.callTimer.isRunning()) {
        button.callTimer.moveToBackground();
    } else {
        button.callTimer.reset();
    }
}

void CallProgress::updatePendingStates() {
    for (CCaFb& button : m_model.buttons.all()) {
        const bool mayGetSelectLamp =
            button.lamps.statusRate == LampRate::steady && button.lamps.selectRate == LampRate::off;
        if (m_updatePending[button.index] && !mayGetSelectLamp)
            CallStateUpdate(button);
    }
}

void CallProgress::reset() {
    for (MessageTimer& timer : m_lampTimers)
        timer.cancel();
    m_updatePending.reset();
    m_lastHeldCA = m_justAnsweredCA = NO_BUTTON;
}
