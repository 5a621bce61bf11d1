#include "application/53xx/phone/agent/agentController.h"

#include <utility>

#include "application/53xx/phone/keys/buttonPress.h"
#include "application/53xx/phone/labels/shownLabels.h"
#include "application/53xx/phone/phoneTimers.h"
#include "application/53xx/phone/screen/phoneScreen.h"
#include "core/log/eventLog.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/audio.h"
#include "core/messages/to/topLine.h"
#include "core/text/utf8Text.h"
#include "manager/audio/audio/greeting/greetingPlayer.h"
#include "manager/data/setting.h"
#include "manager/provisioning/specialVariables.h"
#include "platform/lifetime/neverDestroyed.h"

namespace {

bool isCallCentre() {
    return setting<eDATA_CALLCTRSTAT>() == 1;
}

}  // namespace

AgentController& agentController() {
    static NeverDestroyed<AgentController> controller;
    return *controller;
}

// In a call centre the headset stays on between calls, unless the administrator has configured it otherwise.
void AgentController::ApplyCallCenterLamp(const CCaFb& button) {
    if (!headsysIsScripted && setting<eDATA_HEADSYS>() != isCallCentre())
        setSetting<eDATA_HEADSYS>(isCallCentre());
    if (!isCallCentre())
        return;
    const int feature = button.config.feature;
    const LampRate rate = button.lamps.statusRate;
    if (isWorkMode(feature) && rate == LampRate::steady) {
        m_agent.workMode = feature;
        logIn();
    }
    showLamp(feature, rate);
    if ((feature == FEATURE_CALLER_INFO || feature == FEATURE_USER_INFO) && rate == LampRate::steady)
        m_callerInfo = m_model.generalText;
    else if (feature == FBID_PRIMCA && rate == LampRate::off)
        m_callerInfo.clear();
}

void AgentController::showLamp(int feature, LampRate rate) {
    const bool isRequested = feature == FEATURE_AFTER_CALL
                                 ? rate != LampRate::off
                                 : feature == FEATURE_AUX_WORK && (rate == LampRate::held || rate == LampRate::ringing);
    if (isRequested || (isWorkMode(feature) && rate == LampRate::steady)) {
        m_agent.shownMode = feature;
        m_agent.shownRate = rate;
    } else if (feature == FEATURE_AUX_WORK || feature == m_agent.shownMode) {
        m_agent.shownMode = m_agent.workMode;
        m_agent.shownRate = LampRate::steady;
    }
}

void AgentController::logIn() {
    if (std::exchange(m_agent.loggedIn, true))
        return;
    if (setting<eDATA_AGTTIMESTAT>() == 1)
        sendToTask(TASK_TOPLINE, TOP_LINE_RESET);
    updateLabels();
    CPhoneScreen::GetInstance().ShowCAView();
    id.RequestAgentId();
}

void AgentController::onPress(const CCaFb& button) {
    m_workModeRequested |= m_agent.loggedIn && isWorkMode(button.config.feature);
}

void AgentController::checkRequestedWorkModes() {
    const auto shows = [this](int feature, LampRate rate) {
        const int index = m_model.buttons.FindButtonByFeature(feature);
        return index != NO_BUTTON && m_model.buttons[index].lamps.statusRate == rate;
    };
    if (m_agent.loggedIn)
        m_workModeRequested |= shows(FEATURE_MANUAL_IN, LampRate::held) || shows(FEATURE_AUX_WORK, LampRate::off) ||
                               shows(FEATURE_AFTER_CALL, LampRate::held);
}

bool AgentController::hasWorkMode() const {
    return std::ranges::any_of(m_model.buttons.existing(), [](const CCaFb& button) {
        return isWorkMode(button.config.feature) && button.lamps.isLit();
    });
}

void AgentController::updateLogOutTimer() {
    if (!m_agent.loggedIn)
        return;
    if (!hasWorkMode()) {
        if (m_workModeRequested)
            m_logOutTimer.start(500ms, TASK_PHONE, PHONE_TIMER, {PhoneTimer::agentLoggedOut});
    } else if (m_logOutTimer.isRunning()) {
        m_logOutTimer.cancel();
        m_workModeRequested = false;
    }
}

void AgentController::AgentLogout() {
    if (!m_agent.loggedIn || (hasWorkMode() && !id.hasDialledLogOut()))
        return;
    logDebug("AgentLogout() is called");
    if (id.dialledIdDiffersFromGreetings())
        sendToTask(TASK_AUDIO, DISCONNECT);
    clearAgent(setting<eDATA_AGTGREETLOGOUTDEL>() != 0);
    CPhoneScreen::GetInstance().reset();
}

void AgentController::logOff() {
    if (m_agent.loggedIn)
        clearAgent(true);
}

void AgentController::clearAgent(bool withGreetings) {
    m_agent = {.greetings = withGreetings ? std::vector<Greeting>() : m_agent.greetings};
    id.reset(withGreetings);
    m_workModeRequested = false;
    m_logOutTimer.cancel();
    updateLabels();
}

bool AgentController::usesGreetings() const {
    return m_agent.loggedIn && setting<eDATA_AGTGREETINGSTAT>() == 1;
}

void AgentController::requestCallerInfo() {
    const auto needsIt = [](const Greeting& greeting) { return greeting.trigger == Greeting::Trigger::callerInfo; };
    if (!usesGreetings() || !m_model.anyCall(LampState::alerting) || std::ranges::none_of(m_agent.greetings, needsIt) ||
        std::exchange(m_callerInfoRequested, true))
        return;
    const int preferred = m_model.buttons.FindButtonByFeature(FEATURE_CALLER_INFO);
    const bool usesPreferred = preferred != NO_BUTTON && setting<eDATA_AGTCALLINFOSTAT>() == 1;
    SendDCPbtn(usesPreferred ? preferred : m_model.buttons.FindButtonByFeature(FEATURE_USER_INFO));
}

void AgentController::greet(const CCaFb& answered) {
    if (!usesGreetings())
        return;
    const GreetedCall call{.display = answered.display,
                           .separator = fromUtf8(setting<eDATA_AGTTRANSLTO>()),
                           .callerInfo = m_callerInfo,
                           .hasAvailabilityButton = m_model.buttons.HasFeatureInRange(FEATURE_AUTO_IN) ||
                                                    m_model.buttons.HasFeatureInRange(FEATURE_MANUAL_IN)};
    m_callerInfoRequested = false;
    const Greeting* greeting = greetingFor(call, m_agent.greetings);
    m_agent.currentGreeting = greeting ? greeting->file : "";
    if (greeting)
        greetCaller(greeting->file);
}

void AgentController::endGreeting(bool wasTalking) {
    m_callerInfoRequested = false;
    if (wasTalking)
        cancelGreeting();
    if (wasTalking || !(m_model.anyCall(LampState::active) || m_model.anyCall(LampState::held)))
        m_agent.currentGreeting.clear();
}
