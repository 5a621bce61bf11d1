// What a gateway tells in notifications and deletes, and what becomes of a negotiation by it.
#include <algorithm>

#include "manager/vpn/ike/engine/badMessages.h"
#include "manager/vpn/ike/engine/ikeTrace.h"
#include "manager/vpn/ike/engine/negotiation.h"
#include "manager/vpn/ike/exchanges/notifications.h"
#include "manager/vpn/ike/exchanges/quickMode.h"
#include "manager/vpn/ike/exchanges/vovora.h"
#include "manager/vpn/ike/keys/messageProof.h"
#include "manager/vpn/ike/keys/payloadCipher.h"
#include "manager/vpn/ike/message/notifyType.h"
#include "manager/vpn/ike/proposals/phase2Proposal.h"
#include "manager/vpn/log/lastError.h"
#include "manager/vpn/log/vpnLog.h"
#include "platform/octets/octetWriter.h"

void Negotiation::takeInformational(const IkePath& path, const IsakmpEnvelope& message) {
    if (message.header.encrypted) {
        if (const auto body = provenInformation(message)) {
            m_sa.path = path;
            hear(body->payloads);
        }
        return;
    }
    constexpr int MOST_PLAIN_NOTICES = 20;  // anybody could have sent them
    const bool isBeingBuilt = !m_around.sas.hasSas(m_sa.path.gateway);
    if (!m_sa.habits().acceptsPlainInformation || !isBeingBuilt || m_plainNotices++ >= MOST_PLAIN_NOTICES)
        return;
    if (const ReadBody read = readBody(message.firstPayload, message.body); read.body)
        hear(read.body->payloads);
}

std::optional<IsakmpBody> Negotiation::provenInformation(const IsakmpEnvelope& message) {
    const uint32_t id = message.header.messageId;
    if (!m_sa.keys || m_conversations.isOld(id))
        return std::nullopt;
    const auto plain = decryptBody(m_sa.keys->agreed.cipher, m_sa.keys->cipherKey,
                                   exchangeIv(*m_sa.keys, m_sa.keys->iv, id), message.body);
    ReadBody read = plain ? readBody(message.firstPayload, plain->octets) : ReadBody{};
    if (!read.body || !isProven(*m_sa.keys, id, *read.body)) {
        badMessages().warn("Hash verification for info exchg failed");
        return std::nullopt;
    }
    m_sa.encryptedOctets += message.body.size();
    m_conversations.remember(id);
    return std::move(read.body);
}

void Negotiation::hear(const Payloads& payloads) {
    traceIke("gateway", ExchangeType::informational, payloads);
    for (const Payload& payload : payloads) {
        if (const auto* notify = std::get_if<NotifyPayload>(&payload)) {
            hear(*notify);
            hearRefusal(*notify);
        } else if (const auto* deleted = std::get_if<DeletePayload>(&payload)) {
            hear(*deleted);
        }
    }
}

void Negotiation::hear(const std::vector<NotifyPayload>& notices) {
    for (const NotifyPayload& notice : notices)
        hear(notice);
}

void Negotiation::hear(const NotifyPayload& notify) {
    if (m_state == State::dead)
        return;
    if (notify.doi > IPSEC_DOI) {
        badMessages().warn("Invalid DOI in notify message");
        return;
    }
    const auto note = [&] {
        vpnSetLastError(VpnError::gatewayNotified, "NOTIFY", notify.type);
        vpnInformation("rcv'd notify, %d %s", notify.type, notifyText(notify.type));
    };
    const auto refusal = m_sa.habits().isVovora ? vovoraRefusal(notify) : std::nullopt;
    if (refusal) {
        note();
        if (m_state == State::larval || notify.data.empty())
            die(*refusal);
        else
            vpnInformation("Unexpected notify message, Ignoring");
        return;
    }
    switch (notify.type) {
        case INVALID_MAJOR_VERSION:
        case INVALID_MINOR_VERSION:
            break;
        case REPLAY_STATUS:
            vpnInformation("rcv'd notify, %s", notifyText(notify.type));
            break;
        case INVALID_COOKIE:
            note();
            die({});
            break;
        case INVALID_SPI: {
            const auto spi = static_cast<uint32_t>(OctetReader(notify.spi).u32());
            vpnInformation("Received INVALID_SPI message");
            if (notify.protocol != ISAKMP_PROTOCOL && notify.spi.size() == 4 && !m_around.recentSpis.holds(spi))
                m_around.sas.end(spi);
            break;
        }
        case NO_PROPOSAL_CHOSEN:
            hearNoProposal();
            break;
        case RESPONDER_LIFETIME:
            hearLifetime(notify);
            break;
        case INITIAL_CONTACT:
            vpnInformation("Received INITIAL-CONTACT message");
            if (m_state == State::mature) {
                m_around.family.endOthersThan(*this);
                m_around.sas.endAllOf(m_sa.path.gateway);
            }
            break;
        case VOVORA_CHAP:
            note();
            vpnError("Recvd a SAP challenge via ike , SAP not implemented yet!!!");
            break;
        case VOVORA_ADDRESS_CONFLICT:
            vpnSetLastError(VpnError::addressConflict, "NOTIFY", notify.type);
            die({});
            break;
        default:
            note();
    }
}

// In phase 1 the negotiation goes on: anybody could have said it. Later the gateway still renews keys under it.
void Negotiation::hearNoProposal() {
    const bool isMature = m_state == State::mature;
    vpnSetLastError(isMature ? VpnError::noPhase2Proposal : VpnError::noPhase1Proposal, "NOTIFY", NO_PROPOSAL_CHOSEN);
    vpnInformation("rcv'd notify, %s", notifyText(NO_PROPOSAL_CHOSEN));
}

// The gateway will not answer the quick mode that it has refused so.
void Negotiation::hearRefusal(const NotifyPayload& notify) {
    constexpr uint16_t FIRST_STATUS = 16384;  // below it are errors
    if (m_state != State::mature || notify.type >= FIRST_STATUS || notify.type == INVALID_SPI ||
        m_sa.habits().acceptsPlainInformation)
        return;
    const auto isRefused = [&](const auto& conversation) {
        const auto* exchange = dynamic_cast<const QuickMode*>(&conversation->exchange());
        return exchange && conversation->isAwaited() && exchange->isNamedBy(notify.spi);
    };
    if (const auto refused = std::ranges::find_if(m_conversations, isRefused); refused != m_conversations.end())
        fail(**refused);
}

void Negotiation::hearLifetime(const NotifyPayload& notify) {
    const auto attributes = readAttributes(notify.data);
    if (!attributes) {
        badMessages().warn("attribute payload len is invalid %zu", notify.data.size());
        return;
    }
    if (notify.protocol == ISAKMP_PROTOCOL) {
        const auto lifetime = phase1Lifetime(*attributes);
        if (!lifetime || notify.spi != cookiesOf(m_sa) || m_state != State::mature)
            return;
        Lifetime& agreed = m_sa.agreed->lifetime;  // what the gateway does not name stays as it is
        if (lifetime->kilobytes > 0)
            agreed.kilobytes = lifetime->kilobytes;
        if (lifetime->seconds > 0) {
            agreed.seconds = lifetime->seconds;
            startLifetime();
        }
    } else if (notify.spi.size() == 4) {
        if (const auto lifetime = phase2Lifetime(*attributes))
            m_around.sas.setLifetime(static_cast<uint32_t>(OctetReader(notify.spi).u32()),
                                     std::chrono::seconds(lifetime->seconds), lifetime->kilobytes);
    }
}

void Negotiation::hear(const DeletePayload& deleted) {
    if (deleted.doi > IPSEC_DOI) {
        badMessages().warn("Invalid DOI in delete message!");
        return;
    }
    vpnInformation("Delete from gateway, protocol %d", deleted.protocol);
    for (const Octets& spi : deleted.spis) {
        if (deleted.protocol == ISAKMP_PROTOCOL)
            m_around.family.endNamed(spi);
        else if (deleted.protocol != static_cast<uint8_t>(IpsecProtocol::compression) && spi.size() == 4)
            m_around.sas.end(static_cast<uint32_t>(OctetReader(spi).u32()));
    }
}

void Negotiation::tellOfDeleted(const std::vector<IpsecSa>& inbound) {
    if (m_state != State::mature)
        return;
    Payloads deletes;
    for (const IpsecSa& sa : inbound)
        if (sa.spi != 0)
            deletes.push_back(DeletePayload{.protocol = static_cast<uint8_t>(sa.protocol),
                                            .spis = {OctetWriter().u32(sa.spi).take()}});
    if (!deletes.empty())
        m_around.transport.send(m_sa.path, informationalMessage(m_sa, std::move(deletes)));
}
