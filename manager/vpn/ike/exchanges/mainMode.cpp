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
        case Awaited::offer:
            return answerOffer(message);
        case Awaited::keys:
            return answerKeys(message);
        case Awaited::proof:
            return answerProof(message);
    }
    return ignoredMessage();
}

ExchangeResult MainMode::answerOffer(const IsakmpBody& message) {
    if (m_sa.role == IkeRole::initiator && !holdsOnly(message.payloads, {SA_PAYLOAD, VENDOR_ID_PAYLOAD}))
        return ignoredMessage();
    if (!handleOffer(message))
        return refuseOffer(message);
    m_awaited = Awaited::keys;
    if (m_sa.role == IkeRole::initiator)
        return makeKeyAndNonce(m_sa.tunnel.group) ? ExchangeResult{.reply = keyNonceAndDiscovery()} : failedExchange();
    Payloads reply{phase1Answer(*m_sa.agreed)};
    std::ranges::move(ownVendorIds(m_sa), std::back_inserter(reply));
    return {.reply = std::move(reply)};
}

ExchangeResult MainMode::answerKeys(const IsakmpBody& message) {
    if (!holdsOnly(message.payloads,
                   {KEY_PAYLOAD, ID_PAYLOAD, CERTIFICATE_PAYLOAD, CERTIFICATE_REQUEST_PAYLOAD, NONCE_PAYLOAD,
                    VENDOR_ID_PAYLOAD, NAT_DISCOVERY_PAYLOAD, NAT_DISCOVERY_DRAFT_PAYLOAD}))
        return ignoredMessage();
    const bool isCalled = m_sa.role == IkeRole::responder;  // the caller has now shown that it receives the answers
    if ((isCalled && !makeKeyAndNonce(m_sa.tunnel.group)) || !readKeyAndNonce(message.payloads))
        return failedExchange();
    Payloads half = isCalled ? keyNonceAndDiscovery() : Payloads{};
    handleNatDiscovery(m_sa, message.payloads);
    if (!makeKeys())
        return failedExchange();
    m_awaited = Awaited::proof;
    if (isCalled)
        return {.reply = std::move(half), .inClear = true};
    auto reply = identityAndProof();
    return reply ? ExchangeResult{.reply = std::move(*reply)} : failedExchange();
}

ExchangeResult MainMode::answerProof(const IsakmpBody& message) {
    ExchangeResult answer = checkPeer(message);
    if (answer.progress != ExchangeResult::Progress::done || m_sa.role == IkeRole::initiator)
        return answer;
    auto reply = identityAndProof();
    if (!reply)
        return failedExchange();
    answer.reply = std::move(*reply);
    return answer;
}

Payloads MainMode::keyNonceAndDiscovery() const {
    Payloads message = keyAndNonce();
    if (signsWithCertificate())
        message.push_back(CertificateRequestPayload{});
    std::ranges::move(natDiscovery(m_sa), std::back_inserter(message));
    return message;
}

std::optional<Payloads> MainMode::identityAndProof() {
    auto proof = ownProof();
    if (!proof)
        return std::nullopt;
    Payloads message{ownId()};
    std::ranges::move(*proof, std::back_inserter(message));
    if (m_sa.role == IkeRole::initiator && initialContactIsDueNow())
        message.push_back(makeInitialContact());
    return message;
}
