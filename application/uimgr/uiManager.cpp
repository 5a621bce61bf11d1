#include "application/uimgr/uiManager.h"

#include <algorithm>

#include "application/uimgr/neighbours.h"
#include "application/uimgr/pushAdmission.h"
#include "application/uimgr/services/CUIMgr.h"
#include "application/uimgr/services/alertTones.h"
#include "core/sendToTask.h"
#include "manager/data/CDataMgr.h"

void UiManager::take(const UiManagerMessage& message) {
    const TaskMsgHeader header = message.header();
    if (header.nType == mtFOCUS && header.nSubType == stFOCUSACK)
        m_focus.acknowledged();
    else
        m_waiting.push_back(message);
    handleWaiting();
}

void UiManager::handleWaiting() {
    while (m_focus.settled() && !m_waiting.empty()) {
        const UiManagerMessage message = m_waiting.front();
        m_waiting.pop_front();
        if (!handle(message))
            logUnexpectedMsg(message.header());
        if (m_focus.settled())
            m_textMode.followFocus();
    }
}

bool UiManager::handle(const UiManagerMessage& message) {
    const TaskMsgHeader header = message.header();
    switch (header.nType) {
        case mtBUTTON:
            m_keys.take(message.as<KeyMsg>());
            return true;
        case mtTOUCH:
            m_keys.takeTouch(message.as<KeyMsg>());
            return true;
        case mtFOCUS:
            return handleFocus(message);
        case mtTEXTMODE:
            return handleTextMode(message);
        case mtSWHOOK:
            handleHook(header);
            return true;
        case mtRASLOGIN:
            handleLogin(header.nSubType);
            return true;
        case mtUSERLOG:
            CUIMgr::getInstance()->TmpUserLoggedOn = true;
            websCloseListen();
            return true;
        case mtSTATIONLOCK:
            handleStationLock(header.nSubType);
            return true;
        case mtPUSHADMISSION:
            answerPush(message.as<PushAdmissionMsg>());
            return true;
        case mtCALLTIMER:
            showCallTimer();
            return true;
        case mtCONTACTS:  // those of a new user are there
        case mtRESTORE:
            return true;
    }
    return false;
}

bool UiManager::handleFocus(const UiManagerMessage& message) {
    switch (message.header().nSubType) {
        case stFOCUSREQUEST: {
            const auto request = message.as<FocusRequestMsg>();
            request.direction == 1 ? m_focus.request(request.application) : m_focus.release(request.requester);
            return true;
        }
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

bool UiManager::handleTextMode(const UiManagerMessage& message) {
    switch (message.header().nSubType) {
        case stTMREQUEST: {
            const auto request = message.as<TextModeRequestMsg>();
            m_textMode.request(request.application, request.on == 1);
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

void UiManager::handleHook(const TaskMsgHeader& header) {
    m_offHook = header.nSubType == stSETOFFHOOK;
    m_keys.setOffHook(m_offHook);
    closeDialInterrupted();
    for (const int task : {TASK_ADDRBK, TASK_OPTIONS, TASK_WBMONITOR})
        sendToTask(task, mtSWHOOK, header.nSubType);
}

void UiManager::handleLogin(int subType) {
    if (subType == stLOGINHANDLED)
        m_login.buttonsTakenOver();
    else
        m_login.begin(subType == stKEEPAPPEARANCES, m_offHook);
}

void UiManager::handleStationLock(int subType) {
    for (const int task : {TASK_PHONE, TASK_OPTIONS})
        sendToTask(task, mtSTATIONLOCK, subType);
    if (subType != stSLOCKON)
        return;
    closeUsbMenus();
    m_focus.request(UIAPP_PHONE);
}

void UiManager::answerPush(const PushAdmissionMsg& question) const {
    const std::string capabilities = CDataMgr::getInstance()->getValue_str(eDATA_PUSHCAP);
    const MessageSubType answer = admitPush(question.pushType, question.barge == 1,
                                            {.capabilities = capabilities,
                                             .mustNotBeDisturbed = authScrnIsActive() || m_focus.wants(UIAPP_CRAFT),
                                             .callActive = m_offHook || isCallActive(),
                                             .callAlerting = isCallAlerting(),
                                             .editing = m_textMode.hasDialPad()});
    sendToQueue(question.header.nArg0, question, mtPUSHADMISSION, answer);
}

void UiManager::oncePerSecond() {
    watchPushedAudio();
    tUiDirector::playNextPushTone();
    showCallTimer();
}

void UiManager::showCallTimer() {
    if (CUIMgr::getInstance()->callTimerShown)
        setTitleTimer(callTimerText().c_str());
    else if (titleTimer())
        setTitleTimer(nullptr);
}

void UiManager::checkTime(Clock::time_point now) {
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
    for (const auto& end : {m_focus.patienceEnds(), m_login.patienceEnds()})
        next = std::min(next, end.value_or(next));
    return next;
}
