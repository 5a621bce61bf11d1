#include "manager/vpn/ike/exchanges/quickMode.h"

#include <algorithm>

#include "manager/vpn/ike/exchanges/notifications.h"
#include "manager/vpn/ike/exchanges/vovora.h"
#include "manager/vpn/ike/keys/messageHash.h"
#include "manager/vpn/ike/message/notifyType.h"
#include "manager/vpn/log/vpnLog.h"
#include "platform/octets/octetWriter.h"

namespace {

constexpr size_t OWN_NONCE_OCTETS = 20;

enum ClientIdType : uint8_t { ADDRESS = 1, SUBNET = 4, RANGE = 7 };

IdPayload identityOf(const Ipv4Network& network) {
    if (network.mask == UINT32_MAX)
        return {.type = ADDRESS, .data = OctetWriter().u32(network.address).take()};
    return {.type = SUBNET, .data = OctetWriter().u32(network.address).u32(network.mask).take()};
}

std::optional<Ipv4Network> networkOf(const IdPayload& id) {
    OctetReader in(id.data);
    const uint32_t address = in.u32();
    if (id.type == ADDRESS)
        return in.failed() ? std::nullopt : std::optional(Ipv4Network{address, UINT32_MAX});
    const uint32_t maskOrEnd = in.u32();
    if (in.failed() || (id.type != SUBNET && id.type != RANGE)) {
        vpnWarning("Unknown proxy source ID type %d.", id.type);
        return std::nullopt;
    }
    return id.type == SUBNET ? Ipv4Network{address, maskOrEnd} : Ipv4Network{};  // treats a range as all addresses
}

uint32_t newSpi(IpsecSas& sas) {
    constexpr uint32_t RESERVED = 1024;
    return sas.unusedSpi(std::max(randomNumber(), RESERVED));
}

}  // namespace

QuickMode::QuickMode(IsakmpSa& sa, uint32_t messageId, IpsecSas& sas, const IpsecSelector& selector,
                     size_t firstProposal)
    : m_sa(sa),
      m_messageId(messageId),
      m_sas(sas),
      m_role(IkeRole::initiator),
      m_selector(selector),
      m_identities{identityOf(selector.local), identityOf(selector.remote)},
      m_firstProposal(firstProposal),
      m_spi(newSpi(sas)) {}

QuickMode::QuickMode(IsakmpSa& sa, uint32_t messageId, IpsecSas& sas)
    : m_sa(sa), m_messageId(messageId), m_sas(sas), m_role(IkeRole::responder), m_spi(newSpi(sas)) {}

std::optional<Payloads> QuickMode::start() {
    const auto proposals = proposalsFrom(m_firstProposal, m_sa.tunnel.phase2);
    if (proposals.empty()) {
        vpnError("Cannot Do Quick Mode. No SA's to negotiate!");
        return std::nullopt;
    }
    if (m_sa.nat.isPresent() && std::ranges::any_of(proposals, &Phase2Proposal::ah)) {
        vpnError("VPN is configured for AH and NAT is present , will not work!");
        return std::nullopt;
    }
    if (!makeOwnKey(proposals[0].group))
        return std::nullopt;
    Payloads message{phase2SaPayload(proposals, encapsulation(), m_spi)};
    appendKeyAndNonce(message);
    return withHash(*m_sa.keys, m_messageId, std::move(message));
}

bool QuickMode::mayHaveSpi(OctetView spi) const {
    return spi.size() != sizeof m_spi || OctetReader(spi).u32() == m_spi;
}

ExchangeResult QuickMode::handle(const IsakmpBody& message) {
    if (isVovoraKeepAlive(m_sa, message))
        return ignoredMessage();
    if (m_role == IkeRole::initiator)
        return handleSecondMessage(message);
    return m_agreed ? handleThirdMessage(message) : handleFirstMessage(message);
}

ExchangeResult QuickMode::handleSecondMessage(const IsakmpBody& message) {
    if (!isAuthenticated(*m_sa.keys, m_messageId, message, m_secrets.initiatorNonce))
        return ignoredMessage();
    const SaPayload* sa = firstOf<SaPayload>(message.payloads);
    if (sa && sa->doi == IPSEC_DOI)
        m_agreed = agreeOnPhase2(*sa, proposalsFrom(m_firstProposal, m_sa.tunnel.phase2), m_role);
    if (!m_agreed)
        return refuse(message);
    if (!readSecrets(message))
        return failedExchange();
    ExchangeResult result{.progress = ExchangeResult::Progress::done, .sas = pairWithKeys()};
    if (!result.sas)
        return failedExchange();
    result.reply = {
        HashPayload{thirdQuickModeHash(*m_sa.keys, m_messageId, m_secrets.initiatorNonce, m_secrets.responderNonce)}};
    return result;
}

ExchangeResult QuickMode::handleFirstMessage(const IsakmpBody& message) {
    if (!isAuthenticated(*m_sa.keys, m_messageId, message))
        return ignoredMessage();
    if (!readIdentities(message))
        return failedExchange();
    const SaPayload* sa = firstOf<SaPayload>(message.payloads);
    if (sa && sa->doi == IPSEC_DOI)
        m_agreed = agreeOnPhase2(*sa, m_sa.tunnel.phase2, m_role);
    if (!m_agreed)
        return refuse(message);
    if (!makeOwnKey(m_agreed->proposal.group) || !readSecrets(message))
        return failedExchange();
    Payloads reply{phase2SaResponse(*m_agreed, m_spi)};
    appendKeyAndNonce(reply);
    return {.reply = withHash(*m_sa.keys, m_messageId, std::move(reply), m_secrets.initiatorNonce)};
}

ExchangeResult QuickMode::handleThirdMessage(const IsakmpBody& message) {
    const HashPayload* hash = firstOf<HashPayload>(message.payloads);
    const Octets expected =
        thirdQuickModeHash(*m_sa.keys, m_messageId, m_secrets.initiatorNonce, m_secrets.responderNonce);
    if (!hash || !sameSecret(hash->hash, expected))
        return ignoredMessage();
    ExchangeResult result{.progress = ExchangeResult::Progress::done, .sas = pairWithKeys()};
    return result.sas ? result : failedExchange();
}

// Without IDs, the SAs are for the traffic between the phone's and the gateway's own addresses.
bool QuickMode::readIdentities(const IsakmpBody& message) {
    const auto identities = allOf<IdPayload>(message.payloads);
    if (identities.size() < 2) {
        m_selector = {{m_sa.path.localAddress, UINT32_MAX}, {m_sa.path.gateway, UINT32_MAX}};
        return identities.empty();
    }
    const auto gatewaySide = networkOf(*identities[0]);
    const auto phoneSide = networkOf(*identities[1]);
    if (!gatewaySide || !phoneSide)
        return false;
    m_selector = {*phoneSide, *gatewaySide};
    m_identities = {*identities[0], *identities[1]};
    return true;
}

bool QuickMode::makeOwnKey(unsigned group) {
    if (group == 0)
        return true;
    m_dh = DhPair::create(group);
    if (!m_dh)
        vpnError("failed to initialize QM dh parameters");
    return m_dh.has_value();
}

bool QuickMode::readSecrets(const IsakmpBody& message) {
    const NoncePayload* nonce = firstOf<NoncePayload>(message.payloads);
    const KeyPayload* key = firstOf<KeyPayload>(message.payloads);
    if (!nonce || nonce->nonce.empty() || !key != !m_dh)
        return false;
    (m_role == IkeRole::initiator ? m_secrets.responderNonce : m_secrets.initiatorNonce) = nonce->nonce;
    if (!key)
        return true;
    auto secret = m_dh->sharedSecret(key->publicValue);
    if (!secret) {
        vpnWarning("Unable to compute shared secret!");
        return false;
    }
    m_secrets.sharedSecret = std::move(*secret);
    return true;
}

ExchangeResult QuickMode::refuse(const IsakmpBody& message) const {
    const SaPayload* sa = firstOf<SaPayload>(message.payloads);
    if (!sa)
        return failedExchange();
    if (sa->doi != IPSEC_DOI) {
        vpnError("Quick Mode Unknown DOI of %u!", sa->doi);
        return failedExchange(Phase1Result::failed,
                              NotifyPayload{.type = DOI_NOT_SUPPORTED, .data = OctetWriter().u32(sa->doi).take()});
    }
    vpnError("No proposal from gateway chosen");
    return failedExchange(Phase1Result::failed, NotifyPayload{.type = NO_PROPOSAL_CHOSEN});
}

void QuickMode::appendKeyAndNonce(Payloads& message) {
    Octets& nonce = m_role == IkeRole::initiator ? m_secrets.initiatorNonce : m_secrets.responderNonce;
    nonce = randomOctets(OWN_NONCE_OCTETS);
    message.push_back(NoncePayload{nonce});
    if (m_dh)
        message.push_back(KeyPayload{m_dh->publicValue()});
    std::ranges::copy(m_identities, std::back_inserter(message));
    if (m_sa.initialContactDue && m_sa.quirks().initialContact == InitialContact::inQuickMode) {
        m_sa.initialContactDue = false;
        message.push_back(initialContactOf(m_sa));
    }
}

uint16_t QuickMode::encapsulation() const {
    if (!m_sa.nat.isPresent())
        return TUNNEL;
    if (m_sa.quirks().udpEncapsulation != 0)
        return m_sa.quirks().udpEncapsulation;
    return m_sa.nat.peerFollowsRfc ? UDP_TUNNEL : UDP_TUNNEL_DRAFT;
}

std::optional<IpsecSaPair> QuickMode::pairWithKeys() const {
    IpsecSaPair pair{.gateway = m_sa.path.gateway,
                     .selector = *m_selector,
                     .localPort = m_sa.path.localPort,
                     .remotePort = m_sa.path.remotePort,
                     .isStandby = m_role == IkeRole::initiator,
                     .group = m_agreed->proposal.group};
    for (const AgreedPhase2::Spi& spi : m_agreed->spis) {
        const bool isCompression = spi.protocol == IpsecProtocol::compression;
        auto outbound = saWithKeys(*m_sa.keys, m_secrets, *m_agreed, spi.protocol, spi.outbound);
        auto inbound = saWithKeys(*m_sa.keys, m_secrets, *m_agreed, spi.protocol, isCompression ? LZS_CPI : m_spi);
        if (!outbound || !inbound)
            return std::nullopt;
        pair.outbound.push_back(std::move(*outbound));
        pair.inbound.push_back(std::move(*inbound));
    }
    const uint16_t mode = m_agreed->encapsulation;
    if (mode == UDP_TUNNEL_CHECKPOINT) {
        pair.encapsulation = IpsecEncapsulation::udpPort2746;
        pair.localPort = pair.remotePort = 2746;
    } else if (mode != TUNNEL || m_agreed->vovoraUdpPort) {
        pair.encapsulation = IpsecEncapsulation::udp;
    }
    if (m_agreed->vovoraUdpPort) {
        pair.localPort = NAT_PORT;
        pair.remotePort = *m_agreed->vovoraUdpPort;
    }
    return pair;
}
