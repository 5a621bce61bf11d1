#include "manager/vpn/ike/exchanges/aggressiveMode.h"

#include <algorithm>

#include "manager/vpn/ike/exchanges/natTraversal.h"
#include "manager/vpn/ike/message/isakmpPayloadType.h"
#include "manager/vpn/ike/message/isakmpWriter.h"

namespace {
void append(Payloads& message, Payloads more) {
    std::ranges::move(more, std::back_inserter(message));
}
}  // namespace

std::optional<Payloads> AggressiveMode::start() {
    if (!makeKeyAndNonce(m_sa.tunnel.group))
        return std::nullopt;
    Payloads message{phase1SaPayload(m_sa.tunnel)};
    m_sa.offeredSa = contentOctets(message[0]);
    append(message, keyAndNonce());
    if (m_sa.quirks().vendorIdsBeforeIdentity) {
        append(message, ownVendorIds(m_sa));
        message.push_back(ownId());
    } else {
        message.push_back(ownId());
        append(message, ownVendorIds(m_sa));
    }
    return message;
}

ExchangeResult AggressiveMode::handle(const IsakmpBody& message) {
    if (m_sa.role == IkeRole::initiator)
        return answerSecondMessage(message);
    if (!m_hasAnswered)
        return answerFirstMessage(message);
    handleNatDiscovery(m_sa, message.payloads);
    return authenticatePeer(message);
}

ExchangeResult AggressiveMode::answerFirstMessage(const IsakmpBody& message) {
    const IdPayload* id = firstOf<IdPayload>(message.payloads);
    if (!selectProposal(message))
        return refuseProposal(message);
    if (!id || !makeKeyAndNonce(m_sa.tunnel.group) || !readKeyAndNonce(message.payloads) || !deriveKeys())
        return failedExchange();
    m_sa.peerId = *id;
    const auto authentication = authenticationPayloads();
    if (!authentication)
        return failedExchange();
    Payloads reply{phase1SaResponse(*m_sa.agreed)};
    append(reply, keyAndNonce());
    reply.push_back(ownId());
    if (signsWithCertificate())
        reply.push_back(authentication->front());
    append(reply, ownVendorIds(m_sa));
    append(reply, natDiscovery(m_sa));
    reply.push_back(authentication->back());
    m_hasAnswered = true;
    return {.reply = std::move(reply), .inClear = true};
}

ExchangeResult AggressiveMode::answerSecondMessage(const IsakmpBody& message) {
    if (!containsOnly(message.payloads, {SA_PAYLOAD, KEY_PAYLOAD, ID_PAYLOAD, CERTIFICATE_PAYLOAD,
                                         CERTIFICATE_REQUEST_PAYLOAD, HASH_PAYLOAD, SIGNATURE_PAYLOAD, NONCE_PAYLOAD,
                                         VENDOR_ID_PAYLOAD, NAT_DISCOVERY_PAYLOAD, NAT_DISCOVERY_DRAFT_PAYLOAD}))
        return ignoredMessage();
    if (!selectProposal(message))
        return refuseProposal(message);
    if (!readKeyAndNonce(message.payloads) || !deriveKeys())
        return failedExchange();
    ExchangeResult result = authenticatePeer(message);
    if (result.progress != ExchangeResult::Progress::done)
        return result;
    auto authentication = authenticationPayloads();
    if (!authentication)
        return failedExchange();
    handleNatDiscovery(m_sa, message.payloads);
    result.reply = thirdMessage(std::move(*authentication));
    if (initialContactIsDueNow())
        result.reply.push_back(makeInitialContact());
    return result;
}

// Returns the payloads in the order that the gateway expects.
Payloads AggressiveMode::thirdMessage(Payloads authentication) const {
    Payloads discovery = natDiscovery(m_sa);
    const auto position = m_sa.quirks().hashBeforeNatDiscovery && !signsWithCertificate() ? authentication.end()
                                                                                          : authentication.end() - 1;
    authentication.insert(position, discovery.begin(), discovery.end());
    return authentication;
}
