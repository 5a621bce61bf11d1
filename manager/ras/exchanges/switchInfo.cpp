#include "manager/ras/exchanges/switchInfo.h"

#include <utility>

#include "core/log/eventLog.h"
#include "manager/ras/nsdMessage.h"
#include "manager/ras/registration/rasEndpoint.h"

void SwitchInfo::requestSwitchInfo() {
    if (!m_ras.isRegistered())
        return;
    m_lastButton = {};
    m_hasButtons = false;
    sendGetSwitchInfo();
}

void SwitchInfo::sendGetSwitchInfo() {
    std::optional<h225::NonStandardMessage> request = m_ras.requests.SwitchInfoReqMsg(m_lastButton);
    m_awaitsResponse =
        request && m_ras.transactions.sendRASMsg(RasRequestCode::nonStandardMessage, std::move(*request));
    if (!m_awaitsResponse)
        logWarning("ERROR: RAS : Unable to create RAS message to send Switch Info Request.");
}

void SwitchInfo::processNSM(const h225::NonStandardMessage& message) {
    if (!m_awaitsResponse)
        return m_ras.transactions.logDropped("no switch information was asked for");
    m_awaitsResponse = false;
    const auto response = NsdMessage::contentOf<nsd::SwitchInfoResponse>(message.nonStandardData);
    if (!response)
        return logWarning("NSM: invalid nsd message");
    if (response->requestResult > nsd::RequestResult::moreData)
        logWarning("NSM: invalid request chosen");

    if (const auto* records = std::get_if<std::vector<nsd::ButtonRecord>>(&response->responseData))
        processButtonInfo(*records);
    else if (const auto* qos = std::get_if<std::vector<nsd::QoSParameterValue>>(&response->responseData))
        m_ras.qos.parseQosSeq(*qos, ServerQos::Phase::DURING_REGISTRATION);
    else
        logWarning("NSM: unexpected response");

    if (response->requestResult == nsd::RequestResult::moreData)
        sendGetSwitchInfo();
    else if (m_hasButtons)
        m_ras.phone.setButtonTypes(m_ras.buttons);
}

void SwitchInfo::processButtonInfo(const std::vector<nsd::ButtonRecord>& records) {
    if (!std::exchange(m_hasButtons, true))
        m_ras.buttons.clearButtonTable();
    m_ras.buttons.addTypes(records);
    if (!records.empty())
        m_lastButton = {records.back().buttonModule, records.back().buttonIndex};
}
