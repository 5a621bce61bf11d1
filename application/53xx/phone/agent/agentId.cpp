#include "application/53xx/phone/agent/agentId.h"

#include <utility>

#include "application/53xx/phone/callModel.h"
#include "application/53xx/phone/display/collapseSpaces.h"
#include "application/53xx/phone/keys/buttonPress.h"
#include "application/53xx/phone/phoneTimers.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/options.h"
#include "core/text/widenedText.h"
#include "manager/data/setting.h"
#include "manager/ras/uplink/ccmsUplink.h"

namespace {

constexpr size_t MAX_ID_LENGTH = 14;

int statisticsButton() {
    const std::u16string otherFormat = widened(std::to_string(setting<eDATA_AGTVUSTATID>()));
    for (const CCaFb& button : callModel().buttons.existing())
        if (button.config.feature == FEATURE_AGENT_ID && button.label != otherFormat)
            return button.index;
    return NO_BUTTON;
}

}  // namespace

std::u16string unpackAgentId(OctetView packed) {
    constexpr int ZERO = 10;
    std::u16string id;
    for (const uint8_t octet : packed)
        for (const int digit : {octet & 0x0F, octet >> 4}) {
            if (digit == 0 || digit > ZERO)
                return id;
            id += static_cast<char16_t>(u'0' + digit % ZERO);
        }
    return id;
}

void AgentId::readCallText(const std::u16string& text) {
    const std::u16string dialled = collapseSpaces(text), logIn = widened(setting<eDATA_AGTLOGINFAC>());
    if (callModel().agent.loggedIn)
        m_dialledLogOut |= dialled.starts_with(widened(setting<eDATA_AGTLOGOUTFAC>()));
    else if (dialled.starts_with(logIn))
        m_dialledId = dialled.substr(logIn.size(), MAX_ID_LENGTH);
}

// The text is like "ID: 4711", with two other letters in other languages.
void AgentId::readGeneralText(const std::u16string& text) {
    constexpr size_t COLON = 2;
    if (!m_awaitsDisplay || text.find(u':') != COLON)
        return;
    std::u16string id = text.substr(COLON + 1);
    std::erase_if(id, [](char16_t unit) { return unit < u'0'; });
    setAgentId(id.substr(0, MAX_ID_LENGTH));
}

void AgentId::RequestAgentId() {
    if (m_request.isRunning())
        return;
    m_request.start(2s, TASK_PHONE, PHONE_TIMER, {PhoneTimer::agentIdOverdue});
    ccms_send_agent_id_inquiry();
}

void AgentId::receiveAgentIdResponse(OctetView packed) {
    m_request.cancel();
    if (packed.size() > MAX_ID_LENGTH / 2)
        return findIdWithoutServer();
    setAgentId(unpackAgentId(packed));
}

void AgentId::findIdWithoutServer() {
    setAgentId(m_dialledId);
    if (const int button = statisticsButton(); m_dialledId.empty() && button != NO_BUTTON) {
        m_awaitsDisplay = true;
        SendDCPbtn(button);
    }
}

// If the phone has the greetings of another agent, deletes them and has "tOptionsApp" load those of this agent. An
// agent without an id has no greetings.
void AgentId::setAgentId(const std::u16string& id) {
    Agent& agent = callModel().agent;
    if (id.empty()) {
        if (agent.id.empty()) {
            agent.greetings.clear();
            m_idOfGreetings.clear();
        }
        return;
    }
    agent.id = id;
    m_awaitsDisplay = false;
    if (setting<eDATA_AGTGREETINGSTAT>() != 0 && std::exchange(m_idOfGreetings, id) != id) {
        agent.greetings.clear();
        sendToTask(TASK_OPTIONS, LOAD_AGENT_GREETINGS);
    }
}

void AgentId::reset(bool withGreetings) {
    m_request.cancel();
    m_dialledId.clear();
    m_dialledLogOut = m_awaitsDisplay = false;
    if (withGreetings)
        m_idOfGreetings.clear();
}
