#include "application/53xx/phone/callNotifier.h"

#include <utility>

#include "core/messages/sendToTask.h"
#include "core/messages/to/audio.h"
#include "core/messages/to/idleTimer.h"
#include "core/messages/to/options.h"
#include "core/messages/to/phone.h"
#include "core/text/widenedText.h"
#include "manager/data/phoneUser.h"
#include "manager/data/setting.h"
#include "manager/graphics/display/displayState.h"
#include "platform/lifetime/neverDestroyed.h"

namespace {

CallSummary summaryOf(const CallModel& model) {
    const auto isConnected = [&](const CCaFb& button) {
        return button.state() == LampState::active && button.callTimer.isRunning();
    };
    return {.held = model.anyCall(LampState::held),
            .alerting = model.anyCall(LampState::alerting),
            .softHeld = model.anyCall(LampState::softHeld),
            .active = model.anyCall(LampState::active),
            .connected = isConnected(model.buttons[NATIVE_BUTTON]) ||
                         std::ranges::any_of(model.buttons.phoneAndModules(), isConnected),
            .nativeMode = model.nativeMode,
            .agentLoggedIn = model.agent.loggedIn};
}

CallRouting routingOf(const ButtonSet& buttons) {
    const auto isOn = [&](int feature) {
        return std::ranges::any_of(buttons.phoneAndModules(), [feature](const CCaFb& button) {
            return button.config.feature == feature && button.lamps.statusRate == LampRate::steady;
        });
    };
    if (isOn(FEATURE_ENHANCED_FORWARD) || isOn(FEATURE_FORWARD) || isOn(FEATURE_SEND_ALL_CALLS))
        return CallRouting::sentElsewhere;
    return isOn(FEATURE_RING_ANOTHER_PHONE) ? CallRouting::alsoOnAnotherPhone : CallRouting::ordinary;
}

}  // namespace

CallNotifier& callNotifier() {
    static NeverDestroyed<CallNotifier> notifier;
    return *notifier;
}

void CallNotifier::publish() {
    const CallSummary now = summaryOf(m_model);
    reportCalls(s_summary.exchange(now), now);
    displayState.callCentreStatus = setting<eDATA_CALLCTRSTAT>();
    displayState.phoneScreenAll = setting<eDATA_PHNSCRALL>();
    displayState.agentLoggedIn = now.agentLoggedIn;
    displayState.nativeMode = now.nativeMode;
    reportAgent();
    showSymbols();
}

void CallNotifier::reportCalls(const CallSummary& before, const CallSummary& now) {
    if (now.AllCallsIdle() != before.AllCallsIdle() && !now.nativeMode)
        sendToTask(TASK_OPTIONS, ALL_CALLS_IDLE, now.AllCallsIdle());
    const bool talking = m_model.states.any(isTalkingState);
    if (std::exchange(m_talking, talking) != talking)
        sendToTask(TASK_AUDIO, talking ? TALK_BEGAN : TALK_ENDED);
    const bool busy = talking || (m_keepsDisplayLit && !now.AllCallsIdle());
    if (std::exchange(m_keepsDisplayLit, busy) != busy)
        sendToTask(TASK_IDLETIMER, busy ? PHONE_BUSY : PHONE_IDLE);
}

// Other applications show the agent's state in their title.
void CallNotifier::reportAgent() {
    const Agent& agent = m_model.agent;
    const std::tuple state{agent.loggedIn, agent.workMode, agent.shownMode, agent.shownRate};
    if (std::exchange(m_agentState, state) != state)
        for (const int task : {TASK_OPTIONS, TASK_ADDRBK, TASK_CALLLOG})
            sendToTask(task, AGENT_STATE_CHANGED);
    if (std::exchange(m_agentId, agent.id) != agent.id)
        showExtension();
}

void CallNotifier::showExtension() {
    if (!m_model.agent.id.empty())
        sendToTask(TASK_TOPLINE, TOP_LINE_AGENT, {m_model.agent.id});
    else if (m_model.nativeMode)
        sendToTask(TASK_TOPLINE, TOP_LINE_EXTENSION, {});
    else if (userIsLoggedIn)
        sendToTask(TASK_TOPLINE, TOP_LINE_EXTENSION, {widened(setting<eDATA_NVPHONEXT>())});
}

void CallNotifier::showSymbols() {
    const CallRouting routing = routingOf(m_model.buttons);
    if (std::exchange(m_routing, routing) != routing)
        sendToTask(TASK_TOPLINE, TOP_LINE_ROUTING, routing);
    if (std::exchange(m_showsNoUser, m_model.nativeMode) != m_model.nativeMode)
        sendToTask(TASK_TOPLINE, TOP_LINE_UNNAMED, m_model.nativeMode);
}

void CallNotifier::resendSymbols() {
    m_routing.reset();
    m_showsNoUser.reset();
}
