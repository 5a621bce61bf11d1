#include "application/uimgr/uiManager.h"

#include <algorithm>

#include "application/53xx/phone/callMgr.h"
#include "application/browser/browserQueries.h"
#include "application/uimgr/pushAdmission.h"
#include "application/uimgr/services/alertTones.h"
#include "application/uimgr/services/stationLock.h"
#include "application/uimgr/services/uiMgr.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/application.h"
#include "core/messages/to/uiManager.h"
#include "manager/data/setting.h"
#include "manager/graphics/screen/viewManager.h"
#include "manager/usb/usbMgr.h"

namespace {

void showCallTimer() {
    CViewManager::getInstance()->showTitleTimer(
        CUIMgr::getInstance()->callTimerShown ? CCallMgr::callTimerText().c_str() : nullptr);
}

// These applications request the focus because of a key or a call, and all others because of a push or a timeout.
bool requestsForUser(int requester) {
    return requester == UIAPP_PHONE || requester == UIAPP_OPTIONS || requester == UIAPP_CONTACTS ||
           requester == UIAPP_CALLLOG;
}

}  // namespace

void UiManager::handle(const TaskMessage& message) {
    if (const auto ack = message.get(FOCUS_ACK))
        m_focus.onAcknowledged(ack->application);
    else
        m_waitingMessages.push_back(message);
    handleWaiting();
}

void UiManager::handleWaiting() {
    while (m_focus.isSettled() && !m_waitingMessages.empty()) {
        const TaskMessage message = m_waitingMessages.front();
        m_waitingMessages.pop_front();
        if (!dispatch(message))
            logUnexpectedMsg(message.header());
    }
}

bool UiManager::dispatch(const TaskMessage& message) {
    return m_keys.handle(message) || handleFocus(message) || handleTextMode(message) || handleHook(message) ||
           handleLogin(message) || handleStationLock(message) || handleEvent(message) || answerPush(message);
}

void UiManager::handleFocusRequest(const FocusRequestMsg& request) {
    const bool optionsAreBusy = m_isRestoring && m_focus.application() == UIAPP_OPTIONS;
    if (request.givesUp)
        m_focus.release(request.requester);
    else if (!optionsAreBusy || requestsForUser(request.requester))
        m_focus.request(request.application, request.requester);
}

// A FOCUS_REQUEST has the default priority, and may be for an application other than the requester. A FOCUS_CLAIM has
// a priority of its own.
bool UiManager::handleFocus(const TaskMessage& message) {
    if (const auto request = message.get(FOCUS_REQUEST))
        handleFocusRequest(*request);
    else if (const auto claim = message.get(FOCUS_CLAIM))
        m_focus.request(*claim);
    else if (const auto update = message.get(FOCUS_PRIORITY_UPDATE))
        m_focus.setPriority(update->application, update->priority);
    else
        return false;
    return true;
}

bool UiManager::handleTextMode(const TaskMessage& message) {
    if (const auto request = message.get(TEXT_MODE_REQUEST))
        m_textMode.request(request->application, request->on, request->application == m_focus.application());
    else if (message.is(TEXT_MODE_END))
        m_textMode.withdraw();
    else
        return message.is(TEXT_MODE_ACK);
    return true;
}

bool UiManager::handleHook(const TaskMessage& message) {
    if (!message.is(WENT_OFF_HOOK) && !message.is(WENT_ON_HOOK))
        return false;
    m_keys.setOffHook(message.is(WENT_OFF_HOOK));
    for (const int task : {TASK_ADDRBK, TASK_OPTIONS, TASK_WBMONITOR, TASK_REMOTEAPP})
        sendToTask(task, message);
    if (m_keys.isOffHook() && (CCallMgr::calls().active || CCallMgr::calls().alerting))
        m_textMode.withdraw();
    return true;
}

bool UiManager::handleLogin(const TaskMessage& message) {
    if (message.is(LOGIN_COMPLETE) || message.is(LOGIN_RENEWED)) {
        m_loginNotifier.onRegistered(message.is(LOGIN_RENEWED), m_keys.isOffHook());
    } else if (message.is(LOGIN_HANDLED)) {
        m_loginNotifier.onButtonsReady();
    } else if (message.is(USER_LOGGED_OFF)) {
        m_isRestoring = false;
        lockStation(false);  // a log-off unlocks the phone
        m_loginNotifier.onLogOff();
    } else {
        return false;
    }
    return true;
}

bool UiManager::handleStationLock(const TaskMessage& message) {
    if (!message.is(STATION_LOCK_CHANGED))
        return false;
    const bool locked = stationIsToBeLocked();
    if (m_stationIsLocked == locked)
        return true;
    if (!sendToTask(TASK_PHONE, locked ? STATION_LOCKED : STATION_UNLOCKED))
        return true;  // runTimers() tries again
    m_stationIsLocked = locked;
    sendToTask(TASK_OPTIONS, locked ? STATION_LOCKED : STATION_UNLOCKED);
    if (locked) {
        CUSBMgr::OnLogoff();
        m_focus.onStationLocked();
    }
    return true;
}

bool UiManager::handleEvent(const TaskMessage& message) {
    if (message.is(RESTORE_STARTED)) {
        m_isRestoring = true;
    } else if (message.is(RESTORE_ENDED)) {
        m_isRestoring = false;
        CCallMgr::ApplyLabels();
    } else if (message.is(CALL_TIMER_ON) || message.is(CALL_TIMER_OFF)) {
        showCallTimer();
    } else {
        return message.is(CONTACTS_READY);
    }
    return true;
}

bool UiManager::answerPush(const TaskMessage& message) const {
    const auto request =
        message.get(message.is(PUSH_ADMISSION_REQUEST) ? PUSH_ADMISSION_REQUEST : PUSHED_CONTENT_ADMISSION_REQUEST);
    if (!request)
        return false;
    const std::string capabilities = setting<eDATA_PUSHCAP>();
    const PushAdmission admission =
        admitPush(request->pushType, request->barge,
                  {.capabilities = capabilities,
                   .mustNotBeDisturbed = authScrnIsActive() || m_focus.hasClaim(UIAPP_CRAFT),
                   .offHook = m_keys.isOffHook(),
                   .callActive = CCallMgr::calls().active,
                   .callAlerting = CCallMgr::calls().alerting,
                   .editing = m_textMode.isHeld()});
    sendToQueue(request->answerQueue, PUSH_ANSWER, {request->seed, admission});
    return true;
}

void UiManager::runTimers(Clock::time_point now) {
    m_outbox.deliver();
    m_focus.checkDeadline(now);
    m_loginNotifier.checkDeadline(now);
    handleWaiting();
    if (now < m_nextSecond)
        return;
    m_nextSecond = now + std::chrono::seconds(1);
    tUiDirector::playNextPushTone();
    showCallTimer();
    if (stationIsToBeLocked() != m_stationIsLocked)  // a queue was full: tries again
        handle(STATION_LOCK_CHANGED);
}

UiManager::Clock::time_point UiManager::nextTimer() const {
    Clock::time_point next = m_nextSecond;
    for (const auto& time : {m_focus.deadline(), m_loginNotifier.deadline(), m_outbox.nextTry()})
        next = std::min(next, time.value_or(next));
    return next;
}
