#include "manager/vpn/ike/exchanges/mainMode.h"

#include <algorithm>

#include "manager/vpn/ike/exchanges/natTraversal.h"
#include "manager/vpn/ike/message/isakmpPayloadType.h"
#include "manager/vpn/ike/message/isakmpWriter.h"

std::optional<Payloads> MainMode::start() {
    Payloads message{phase1SaPayload(m_sa.tunnel)};
    m_sa.offeredSa = contentOctets(message[0]);
    std::ranges::move(ownVendorIds(m_sa), std::back_inserter(message));
    return message;
}

ExchangeResult MainMode::handle(const IsakmpBody& message) {
    switch (m_awaited) {
        case Awaited::sa:
            return handleSa(message);
        case Awaited::keyExchange:
            return handleKeyExchange(message);
        case Awaited::authentication:
            return handleAuthentication(message);
    }
    return ignoredMessage();
}

ExchangeResult MainMode::handleSa(const IsakmpBody& message) {
    if (m_sa.role == IkeRole::initiator && !containsOnly(message.payloads, {SA_PAYLOAD, VENDOR_ID_PAYLOAD}))
        return ignoredMessage();
    if (!selectProposal(message))
        return refuseProposal(message);
    m_awaited = Awaited::keyExchange;
    if (m_sa.role == IkeRole::initiator)
        return makeKeyAndNonce(m_sa.tunnel.group) ? ExchangeResult{.reply = keyNonceAndDiscovery()} : failedExchange();
    Payloads reply{phase1SaResponse(*m_sa.agreed)};
    std::ranges::move(ownVendorIds(m_sa), std::back_inserter(reply));
    return {.reply = std::move(reply)};
}

ExchangeResult MainMode::handleKeyExchange(const IsakmpBody& message) {
    if (!containsOnly(message.payloads,
                      {KEY_PAYLOAD, ID_PAYLOAD, CERTIFICATE_PAYLOAD, CERTIFICATE_REQUEST_PAYLOAD, NONCE_PAYLOAD,
                       VENDOR_ID_PAYLOAD, NAT_DISCOVERY_PAYLOAD, NAT_DISCOVERY_DRAFT_PAYLOAD}))
        return ignoredMessage();
    // As the responder, the phone creates its key only now: the message proves that the initiator has not spoofed its
    // address.
    const bool isResponder = m_sa.role == IkeRole::responder;
    if ((isResponder && !makeKeyAndNonce(m_sa.tunnel.group)) || !readKeyAndNonce(message.payloads))
        return failedExchange();
    Payloads ownKeyExchange = isResponder ? keyNonceAndDiscovery() : Payloads{};
    handleNatDiscovery(m_sa, message.payloads);
    if (!deriveKeys())
        return failedExchange();
    m_awaited = Awaited::authentication;
    if (isResponder)
        return {.reply = std::move(ownKeyExchange), .inClear = true};
    auto reply = identityAndAuthentication();
    return reply ? ExchangeResult{.reply = std::move(*reply)} : failedExchange();
}

ExchangeResult MainMode::handleAuthentication(const IsakmpBody& message) {
    ExchangeResult result = authenticatePeer(message);
    if (result.progress != ExchangeResult::Progress::done || m_sa.role == IkeRole::initiator)
        return result;
    auto reply = identityAndAuthentication();
    if (!reply)
        return failedExchange();
    result.reply = std::move(*reply);
    return result;
}

Payloads MainMode::keyNonceAndDiscovery() const {
    Payloads message = keyAndNonce();
    if (signsWithCertificate())
        message.push_back(CertificateRequestPayload{});
    std::ranges::move(natDiscovery(m_sa), std::back_inserter(message));
    return message;
}

std::optional<Payloads> MainMode::identityAndAuthentication() {
    auto authentication = authenticationPayloads();
    if (!authentication)
        return std::nullopt;
    Payloads message{ownId()};
    std::ranges::move(*authentication, std::back_inserter(message));
    if (m_sa.role == IkeRole::initiator && initialContactIsDueNow())
        message.push_back(makeInitialContact());
    return message;
}
