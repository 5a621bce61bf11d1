#include "manager/vpn/ike/exchanges/phase1Exchange.h"

#include <algorithm>

#include "manager/digcert/encoding.h"
#include "manager/vpn/ike/certificates/phoneCredential.h"
#include "manager/vpn/ike/engine/badMessageLog.h"
#include "manager/vpn/ike/exchanges/natTraversal.h"
#include "manager/vpn/ike/exchanges/notifications.h"
#include "manager/vpn/ike/message/isakmpWriter.h"
#include "manager/vpn/ike/message/notifyType.h"
#include "manager/vpn/log/lastError.h"
#include "manager/vpn/log/vpnLog.h"
#include "platform/octets/octetWriter.h"

namespace {
constexpr size_t OWN_NONCE_OCTETS = 20;
constexpr size_t MIN_NONCE_LENGTH = 8;
constexpr size_t MAX_NONCE_LENGTH = 256;

bool isIdentity(const IdPayload& id) {
    const bool isAddress = id.type == static_cast<uint8_t>(IkeIdentityType::address);
    return id.type > 0 && id.type <= static_cast<uint8_t>(IkeIdentityType::keyId) &&
           (!isAddress || id.data.size() == 4);
}

}  // namespace

bool containsOnly(const Payloads& received, std::initializer_list<uint8_t> numbers) {
    return std::ranges::all_of(received, [&](const Payload& payload) {
        const uint8_t number = payloadTypeOf(payload);
        const bool isAllowed = std::ranges::find(numbers, number) != numbers.end();
        if (!isAllowed)
            badMessageLog().warn("Unexpected Payload: payload type: %d", number);
        return isAllowed;
    });
}

bool Phase1Exchange::signsWithCertificate() const {
    return needsPhoneCertificate(m_sa.tunnel.authentication);
}

bool Phase1Exchange::initialContactIsDueNow() const {
    return m_sa.initialContactDue && m_sa.quirks().initialContact == InitialContact::inPhase1;
}

bool Phase1Exchange::makeKeyAndNonce(unsigned group) {
    auto pair = DhPair::create(group);
    if (!pair) {
        vpnError("Unable to compute DH pair!");
        return false;
    }
    const bool isInitiator = m_sa.role == IkeRole::initiator;
    (isInitiator ? m_sa.secrets.initiatorPublic : m_sa.secrets.responderPublic) = pair->publicValue();
    (isInitiator ? m_sa.secrets.initiatorNonce : m_sa.secrets.responderNonce) = randomOctets(OWN_NONCE_OCTETS);
    m_sa.dh = std::move(pair);
    return true;
}

bool Phase1Exchange::selectProposal(const IsakmpBody& message) {
    const SaPayload* sa = firstOf<SaPayload>(message.payloads);
    if (!sa || sa->doi != IPSEC_DOI)
        return false;
    m_sa.agreed = agreeOnPhase1(*sa, m_sa.tunnel, m_sa.role);
    if (!m_sa.agreed)
        return false;
    if (m_sa.role == IkeRole::responder)
        m_sa.offeredSa = message.firstSa;
    recordVendorIds(m_sa, message.payloads);
    return true;
}

ExchangeResult Phase1Exchange::refuseProposal(const IsakmpBody& message) const {
    const SaPayload* sa = firstOf<SaPayload>(message.payloads);
    if (!sa)
        return failedExchange();
    if (sa->doi != IPSEC_DOI) {
        badMessageLog().warn("Unknown DOI of %u!", sa->doi);
        return failedExchange(Phase1Result::failed,
                              NotifyPayload{.type = DOI_NOT_SUPPORTED, .data = OctetWriter().u32(sa->doi).take()});
    }
    badMessageLog().warn("No ISAKMP proposal chosen");
    return failedExchange(Phase1Result::failed, NotifyPayload{.type = NO_PROPOSAL_CHOSEN, .data = message.firstSa});
}

bool Phase1Exchange::readKeyAndNonce(const Payloads& received) {
    const KeyPayload* key = firstOf<KeyPayload>(received);
    const NoncePayload* nonce = firstOf<NoncePayload>(received);
    if (!key || !nonce || !m_sa.dh)
        return false;
    if (nonce->nonce.size() < MIN_NONCE_LENGTH || nonce->nonce.size() > MAX_NONCE_LENGTH) {
        badMessageLog().warn("Invalid phase1 nonce length(%zu)", nonce->nonce.size());
        return false;
    }
    auto secret = m_sa.dh->sharedSecret(key->publicValue);
    if (!secret) {
        badMessageLog().warn("Unable to compute shared secret!");
        return false;
    }
    const bool isInitiator = m_sa.role == IkeRole::initiator;
    (isInitiator ? m_sa.secrets.responderPublic : m_sa.secrets.initiatorPublic) = key->publicValue;
    (isInitiator ? m_sa.secrets.responderNonce : m_sa.secrets.initiatorNonce) = nonce->nonce;
    m_sa.secrets.sharedSecret = std::move(*secret);
    return true;
}

bool Phase1Exchange::deriveKeys() {
    m_sa.secrets.preSharedKey = m_sa.tunnel.secret;
    m_sa.keys = phase1Keys(m_sa.agreed->proposal, m_sa.tunnel.authentication, m_sa.secrets);
    m_sa.secrets.sharedSecret = m_sa.secrets.preSharedKey = {};
    m_sa.dh.reset();
    return m_sa.keys.has_value();
}

Payloads Phase1Exchange::keyAndNonce() const {
    const bool isInitiator = m_sa.role == IkeRole::initiator;
    return {KeyPayload{isInitiator ? m_sa.secrets.initiatorPublic : m_sa.secrets.responderPublic},
            NoncePayload{isInitiator ? m_sa.secrets.initiatorNonce : m_sa.secrets.responderNonce}};
}

IdPayload Phase1Exchange::ownId() const {
    return {.type = static_cast<uint8_t>(m_sa.tunnel.identity.type), .data = m_sa.tunnel.identity.data};
}

std::optional<Payloads> Phase1Exchange::authenticationPayloads() const {
    const Octets hash = authenticationHash(m_sa.role, ownId());
    if (hash.empty())
        return std::nullopt;
    if (!signsWithCertificate())
        return Payloads{HashPayload{hash}};
    const auto credential = phoneCredential();
    const auto signature = credential ? signWith(*credential, hash) : std::nullopt;
    if (!signature) {
        vpnError("My Certificate not installed, Cannot perform certificate based IKE");
        return std::nullopt;
    }
    const std::string der = X509_to_DER(credential->certificate);
    return Payloads{CertificatePayload{.data = Octets(der.begin(), der.end())}, SignaturePayload{*signature}};
}

Payload Phase1Exchange::makeInitialContact() {
    m_sa.initialContactDue = false;
    return initialContactOf(m_sa);
}

Octets Phase1Exchange::authenticationHash(IkeRole sender, const IdPayload& id) const {
    const Phase1Secrets& s = m_sa.secrets;
    const Octets idOctets = contentOctets(id);
    const IkeHash hash = m_sa.agreed->proposal.hash;
    if (sender == IkeRole::initiator)
        return prf(
            hash, m_sa.keys->skeyid,
            {s.initiatorPublic, s.responderPublic, s.initiatorCookie, s.responderCookie, m_sa.offeredSa, idOctets});
    return prf(hash, m_sa.keys->skeyid,
               {s.responderPublic, s.initiatorPublic, s.responderCookie, s.initiatorCookie, m_sa.offeredSa, idOctets});
}

ExchangeResult Phase1Exchange::authenticatePeer(const IsakmpBody& message) {
    if (const IdPayload* id = firstOf<IdPayload>(message.payloads))
        m_sa.peerId = *id;
    if (!m_sa.peerId || !isIdentity(*m_sa.peerId)) {
        badMessageLog().warn("Unknown phase 1 ID type %d", m_sa.peerId ? m_sa.peerId->type : 0);
        return failedExchange();
    }
    return usesPreSharedKey(m_sa.tunnel.authentication) ? checkHash(message.payloads)
                                                        : checkSignature(message.payloads);
}

ExchangeResult Phase1Exchange::checkHash(const Payloads& received) {
    const IkeRole peer = m_sa.role == IkeRole::initiator ? IkeRole::responder : IkeRole::initiator;
    const HashPayload* hash = firstOf<HashPayload>(received);
    if (hash && sameSecret(hash->hash, authenticationHash(peer, *m_sa.peerId)))
        return {.progress = ExchangeResult::Progress::done};
    if (m_sa.role == IkeRole::initiator)
        vpnSetLastError(VpnError::wrongPhase1Hash, "HASH");
    badMessageLog().warn("Hash Payload is incorrect");
    return failedExchange(m_sa.quirks().isVovora ? Phase1Result::passwordRefused : Phase1Result::secretRefused);
}

ExchangeResult Phase1Exchange::checkSignature(const Payloads& received) {
    constexpr uint8_t X509_IN_PKCS7 = 1;
    constexpr uint8_t X509_FOR_SIGNATURES = 4;
    constexpr uint8_t X509_FOR_KEYS = 5;
    const IkeRole peer = m_sa.role == IkeRole::initiator ? IkeRole::responder : IkeRole::initiator;
    const SignaturePayload* signature = firstOf<SignaturePayload>(received);
    if (!signature)
        return failedExchange();
    Certificates certificates;
    for (const CertificatePayload* one : allOf<CertificatePayload>(received)) {
        const std::string_view der = textOf(one->data);
        if (one->encoding == X509_FOR_SIGNATURES || one->encoding == X509_FOR_KEYS)
            certificates.push_back(DER_to_X509(der));
        else if (one->encoding == X509_IN_PKCS7)
            std::ranges::move(extractCertsFromPKCS7(der), std::back_inserter(certificates));
        else
            badMessageLog().warn("Unsupported certificate type (%d)", one->encoding);
    }
    std::erase(certificates, nullptr);
    if (certificates.empty()) {
        badMessageLog().warn("Peer didnot send any certificate!!");
        return failedExchange();
    }
    GatewayVerdict verdict =
        checkGatewaySignature(certificates, signature->signature, authenticationHash(peer, *m_sa.peerId),
                              m_sa.tunnel.certificateRules, m_sa.path.gateway);
    m_sa.gatewayChain = std::move(verdict.chain);
    if (verdict.result == Phase1Result::done)
        return {.progress = ExchangeResult::Progress::done};
    return failedExchange(verdict.result, NotifyPayload{.type = verdict.notifyType, .data = signature->signature});
}
