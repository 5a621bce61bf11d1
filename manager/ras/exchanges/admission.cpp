#include "manager/ras/exchanges/admission.h"

#include "core/log/eventLog.h"
#include "manager/ras/registration/rasEndpoint.h"

void Admission::sendARQ(std::vector<CDSIPAddress> addresses) {
    if (!m_ras.isRegistered() || m_ras.link.hasConnection())
        return;
    m_ras.state = CURRENT_STATE_ARQ_SENT;
    m_ras.connections.onRequestToServer();
    const auto onUnanswered = [this] {
        if (m_ras.state == CURRENT_STATE_ARQ_SENT)
            m_ras.state = CURRENT_STATE_ARJ_DONE;
        m_ras.channel.onAdmissionTimeout();
    };
    if (!m_ras.transactions.sendRASMsg(RasRequestCode::admissionRequest, m_ras.requests.ARQMsg(),
                                       {.servers = std::move(addresses),
                                        .beforeRetransmission = [this] { return !m_ras.channel.ARQMsgTimeout(); },
                                        .onUnanswered = onUnanswered}))
        logWarning("sendARQ: socket send failure");
}

void Admission::processACF(const h225::AdmissionConfirm& confirm) {
    if (!m_ras.isRegistered())
        return logWarning("ACF ignored: bad registration state");
    m_ras.state = CURRENT_STATE_ACF_DONE;
    const bool sameServer = m_ras.server.isSameServer(confirm.genericData);
    if (!sameServer) {
        logWarning("ACF not matching module ID, Unregistering");
        m_ras.unregistration.sendURQ();
    }
    m_ras.channel.AdmissionConfirmed(sameServer);
}

void Admission::processARJ(const h225::AdmissionReject& reject) {
    if (!m_ras.isRegistered())
        return logWarning("ARJ ignored: we are unregistered");
    logWarning("ARJ reject reason: %d", static_cast<int>(reject.rejectReason));
    m_ras.keepAlive.stopBoth();
    m_ras.state = CURRENT_STATE_ARJ_DONE;
    m_ras.channel.AdmissionFailed(reject.rejectReason, m_ras.server.isSameServer(reject.genericData));
}
