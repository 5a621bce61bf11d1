#include "application/uimgr/uiManager.h"

#include <algorithm>

#include "application/uimgr/neighbours.h"
#include "application/uimgr/pushAdmission.h"
#include "application/uimgr/services/alertTones.h"
#include "application/uimgr/services/uiMgr.h"
#include "core/messages/sendToTask.h"
#include "manager/data/dataMgr.h"
#include "manager/graphics/screen/viewManager.h"

namespace {

void showCallTimer() {
    CViewManager::getInstance()->showTitleTimer(CUIMgr::getInstance()->callTimerShown ? callTimerText().c_str()
                                                                                      : nullptr);
}

void oncePerSecond() {
    watchPushedAudio();
    tUiDirector::playNextPushTone();
    showCallTimer();
}

// These ask for the screen because of a key. The others do it for a call, a push or a time-out.
bool asksForTheUser(int requester) {
    return requester == UIAPP_OPTIONS || requester == UIAPP_CONTACTS || requester == UIAPP_CALLLOG;
}

}  // namespace

void UiManager::take(const TaskMessage& message) {
    if (message.is(mtFOCUS, stFOCUSACK))
        m_focus.acknowledged(message.as<FocusAckMsg>().application);
    else
        m_waiting.push_back(message);
    handleWaiting();
}

void UiManager::handleWaiting() {
    while (m_focus.settled() && !m_waiting.empty()) {
        const TaskMessage message = m_waiting.front();
        m_waiting.pop_front();
        if (!handle(message))
            logUnexpectedMsg(message.header());
    }
}

bool UiManager::handle(const TaskMessage& message) {
    const TaskMsgHeader header = message.header();
    switch (header.nType) {
        case mtBUTTON:
            return handleKey(message.as<KeyMsg>());
        case mtTOUCH:
            m_keys.takeTouch(message.as<KeyMsg>());
            return true;
        case mtFOCUS:
            return handleFocus(message);
        case mtTEXTMODE:
            return handleTextMode(message);
        case mtSWHOOK:
            return handleHook(header.nSubType);
        case mtRASLOGIN:
            takeLogin(header.nSubType);
            return true;
        case mtLOCALKEYS:
            return handleLogOff(header.nSubType);
        case mtRESTORE:
            return handleRestore(header.nSubType);
        case mtSTATIONLOCK:
            return handleStationLock(header.nSubType);
        case mtPUSHADMISSION:
            return answerPush(message.as<PushStateRequest>());
        case mtCALLTIMER:
            showCallTimer();
            return true;
        case mtCONTACTS:
            return header.nSubType == stCONTACTSREADY;
    }
    return false;
}

bool UiManager::handleKey(const KeyMsg& message) {
    const int subType = message.header.nSubType;
    if (subType != stPRESS && subType != stRELEASE && subType != stSTROKE)
        return false;
    m_keys.take(message);
    return true;
}

void UiManager::takeFocusRequest(const FocusRequestMsg& request) {
    const bool optionsAreBusy = m_restoring && m_focus.application() == UIAPP_OPTIONS;
    if (request.direction == 0)
        m_focus.release(request.requester);
    else if (!optionsAreBusy || asksForTheUser(request.requester))
        m_focus.request(request.application, request.requester);
}

bool UiManager::handleFocus(const TaskMessage& message) {
    switch (message.header().nSubType) {
        case stFOCUSREQUEST:
            takeFocusRequest(message.as<FocusRequestMsg>());
            return true;
        case stFOCUSPRIORITY: {
            const auto claim = message.as<FocusPriorityMsg>();
            m_focus.request({claim.application, claim.priority, claim.keyMode, claim.dialOut != 0,
                             claim.takesDialKeys != 0, claim.craftAccess != 0});
            return true;
        }
        case stFOCUSUPDATE: {
            const auto update = message.as<FocusPriorityMsg>();
            m_focus.setPriority(update.application, update.priority);
            return true;
        }
    }
    return false;
}

bool UiManager::handleTextMode(const TaskMessage& message) {
    switch (message.header().nSubType) {
        case stTMREQUEST: {
            const auto request = message.as<TextModeRequestMsg>();
            m_textMode.request(request.application, request.on == 1, request.application == m_focus.application());
            return true;
        }
        case stTMEND:
            m_textMode.withdraw();
            return true;
        case stTMACK:
            return true;
    }
    return false;
}

bool UiManager::handleHook(int subType) {
    if (subType != stSETOFFHOOK && subType != stSETONHOOK)
        return false;
    m_keys.setOffHook(subType == stSETOFFHOOK);
    closeDialInterrupted();
    for (const int task : {TASK_ADDRBK, TASK_OPTIONS, TASK_WBMONITOR})
        sendToTask(task, mtSWHOOK, subType);
    if (m_keys.isOffHook() && (isCallActive() || isCallAlerting()))
        m_textMode.withdraw();
    return true;
}

void UiManager::takeLogin(int subType) {
    if (subType == stLOGINHANDLED)
        m_login.buttonsTakenOver();
    else
        m_login.begin(subType == stKEEPAPPEARANCES, m_keys.isOffHook());
}

bool UiManager::handleLogOff(int subType) {
    if (subType != stUSERLOGOFF)
        return false;
    m_restoring = false;
    m_login.logOff();
    return true;
}

bool UiManager::handleRestore(int subType) {
    if (subType != stRESTORESTART && subType != stRESTOREEND)
        return false;
    m_restoring = subType == stRESTORESTART;
    if (!m_restoring)
        updateDialerIcons();
    return true;
}

bool UiManager::handleStationLock(int subType) {
    if (subType != stSLOCKON && subType != stSLOCKOFF)
        return false;
    for (const int task : {TASK_PHONE, TASK_OPTIONS})
        sendToTask(task, mtSTATIONLOCK, subType);
    if (subType == stSLOCKON) {
        closeUsbMenus();
        m_focus.lockStation();
    }
    return true;
}

bool UiManager::answerPush(const PushStateRequest& question) const {
    if (question.header.nSubType != stPUSHASK && question.header.nSubType != stPUSHASKCONTENT)
        return false;
    const std::string capabilities = CDataMgr::getInstance()->getValue_str(eDATA_PUSHCAP);
    const MessageSubType answer = admitPush(question.pushType, question.barge == 1,
                                            {.capabilities = capabilities,
                                             .mustNotBeDisturbed = authScrnIsActive() || m_focus.wants(UIAPP_CRAFT),
                                             .offHook = m_keys.isOffHook(),
                                             .callActive = isCallActive(),
                                             .callAlerting = isCallAlerting(),
                                             .editing = m_textMode.isHeld()});
    sendToQueue(question.header.nArg0, question, mtPUSHADMISSION, answer);
    return true;
}

void UiManager::checkTime(Clock::time_point now) {
    m_outbox.deliver();
    m_focus.checkTime(now);
    m_login.checkTime(now);
    handleWaiting();
    if (now < m_nextSecond)
        return;
    m_nextSecond = now + std::chrono::seconds(1);
    oncePerSecond();
}

UiManager::Clock::time_point UiManager::nextTime() const {
    Clock::time_point next = m_nextSecond;
    for (const auto& end : {m_focus.patienceEnds(), m_login.patienceEnds(), m_outbox.nextTry()})
        next = std::min(next, end.value_or(next));
    return next;
}
