// How a session handles the notifications and deletes of its gateway.
#include <algorithm>

#include "manager/vpn/ike/engine/badMessageLog.h"
#include "manager/vpn/ike/engine/ikeSession.h"
#include "manager/vpn/ike/engine/ikeTrace.h"
#include "manager/vpn/ike/exchanges/notifications.h"
#include "manager/vpn/ike/exchanges/quickMode.h"
#include "manager/vpn/ike/exchanges/vovora.h"
#include "manager/vpn/ike/keys/messageHash.h"
#include "manager/vpn/ike/keys/payloadCipher.h"
#include "manager/vpn/ike/message/notifyType.h"
#include "manager/vpn/ike/proposals/phase2Proposal.h"
#include "manager/vpn/log/lastError.h"
#include "manager/vpn/log/vpnLog.h"
#include "platform/octets/octetWriter.h"

void IkeSession::handleInformational(const IkePath& path, const IsakmpEnvelope& message, OctetView raw) {
    if (message.header.encrypted) {
        if (const auto body = decryptInformational(message, raw)) {
            m_sa.path = path;
            handleInformational(body->payloads);
        }
        return;
    }
    constexpr int MAX_UNAUTHENTICATED_NOTIFICATIONS = 20;
    const bool isBeingBuilt = !m_context.sas.hasSas(m_sa.path.gateway);
    if (!m_sa.quirks().sendsPlainNotifications || !isBeingBuilt ||
        m_unauthenticatedNotifications++ >= MAX_UNAUTHENTICATED_NOTIFICATIONS)
        return;
    if (const ReadBody read = readBody(message.firstPayload, message.body); read.body)
        handleInformational(read.body->payloads);
    else
        traceUndecodable(raw);
}

std::optional<IsakmpBody> IkeSession::decryptInformational(const IsakmpEnvelope& message, OctetView raw) {
    const uint32_t id = message.header.messageId;
    if (!m_sa.keys || m_exchanges.isUsedId(id))
        return std::nullopt;
    const auto plain =
        decryptBody(m_sa.keys->agreed.cipher, m_sa.keys->cipherKey, exchangeIv(*m_sa.keys, id), message.body);
    ReadBody read = plain ? readBody(message.firstPayload, plain->octets) : ReadBody{};
    if (!read.body)
        traceUndecodable(raw);
    if (!read.body || !isAuthenticated(*m_sa.keys, id, *read.body)) {
        badMessageLog().warn("Hash verification for info exchg failed");
        return std::nullopt;
    }
    m_sa.encryptedOctets += message.body.size();
    m_exchanges.addUsedId(id);
    return std::move(read.body);
}

void IkeSession::handleInformational(const Payloads& payloads) {
    traceIke("gateway", ExchangeType::informational, payloads);
    for (const Payload& payload : payloads) {
        if (const auto* notify = std::get_if<NotifyPayload>(&payload)) {
            handleNotify(*notify);
            handleRefusal(*notify);
        } else if (const auto* deleted = std::get_if<DeletePayload>(&payload)) {
            handleDelete(*deleted);
        }
    }
}

void IkeSession::handleNotifications(const std::vector<NotifyPayload>& notifications) {
    for (const NotifyPayload& notify : notifications)
        handleNotify(notify);
}

void IkeSession::handleNotify(const NotifyPayload& notify) {
    if (m_state == State::closed)
        return;
    if (notify.doi > IPSEC_DOI) {
        badMessageLog().warn("Invalid DOI in notify message");
        return;
    }
    const auto report = [&] {
        vpnSetLastError(VpnError::gatewayNotified, "NOTIFY", notify.type);
        vpnInformation("rcv'd notify, %d %s", notify.type, notifyText(notify.type));
    };
    const auto refusal = m_sa.quirks().isVovora ? vovoraRefusal(notify) : std::nullopt;
    if (refusal) {
        report();
        if (m_state == State::connecting || notify.data.empty())
            close(*refusal);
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
            report();
            close({});
            break;
        case INVALID_SPI: {
            const auto spi = static_cast<uint32_t>(OctetReader(notify.spi).u32());
            vpnInformation("Received INVALID_SPI message");
            if (notify.protocol != ISAKMP_PROTOCOL && notify.spi.size() == 4 && !m_context.recentSpis.contains(spi))
                m_context.sas.remove(spi);
            break;
        }
        case NO_PROPOSAL_CHOSEN:
            handleNoProposal();
            break;
        case RESPONDER_LIFETIME:
            handleLifetime(notify);
            break;
        case INITIAL_CONTACT:
            vpnInformation("Received INITIAL-CONTACT message");
            if (m_state == State::established) {
                m_context.sessions.closeAllBut(*this);
                m_context.sas.removeAllOf(m_sa.path.gateway);
            }
            break;
        case VOVORA_CHAP:
            report();
            vpnError("Recvd a SAP challenge via ike , SAP not implemented yet!!!");
            break;
        case VOVORA_ADDRESS_CONFLICT:
            vpnSetLastError(VpnError::addressConflict, "NOTIFY", notify.type);
            close({});
            break;
        default:
            report();
    }
}

// The session continues: in phase 1 the notification may be spoofed, and later the gateway can still rekey SAs under
// it.
void IkeSession::handleNoProposal() {
    const bool isEstablished = m_state == State::established;
    vpnSetLastError(isEstablished ? VpnError::noPhase2Proposal : VpnError::noPhase1Proposal, "NOTIFY",
                    NO_PROPOSAL_CHOSEN);
    vpnInformation("rcv'd notify, %s", notifyText(NO_PROPOSAL_CHOSEN));
}

// The gateway refuses a quick mode of the phone with an error notification.
void IkeSession::handleRefusal(const NotifyPayload& notify) {
    constexpr uint16_t FIRST_STATUS = 16384;  // lower numbers are errors
    if (m_state != State::established || notify.type >= FIRST_STATUS || notify.type == INVALID_SPI ||
        m_sa.quirks().sendsPlainNotifications)
        return;
    const auto isRefused = [&](const auto& runner) {
        const QuickMode* const quickMode = ownQuickMode(*runner);
        return quickMode && quickMode->mayHaveSpi(notify.spi);
    };
    if (const auto refused = std::ranges::find_if(m_exchanges, isRefused); refused != m_exchanges.end())
        fail(**refused);
}

void IkeSession::handleLifetime(const NotifyPayload& notify) {
    const auto attributes = readAttributes(notify.data);
    if (!attributes) {
        badMessageLog().warn("attribute payload len is invalid %zu", notify.data.size());
        return;
    }
    if (notify.protocol == ISAKMP_PROTOCOL) {
        const auto lifetime = phase1Lifetime(*attributes);
        if (!lifetime || notify.spi != cookiesOf(m_sa) || m_state != State::established)
            return;
        Lifetime& agreed = m_sa.agreed->lifetime;  // a limit that the notification lacks stays unchanged
        if (lifetime->kilobytes > 0)
            agreed.kilobytes = lifetime->kilobytes;
        if (lifetime->seconds > 0) {
            agreed.seconds = lifetime->seconds;
            startLifetime();
        }
    } else if (notify.spi.size() == 4) {
        if (const auto lifetime = phase2Lifetime(*attributes))
            m_context.sas.setLifetime(static_cast<uint32_t>(OctetReader(notify.spi).u32()),
                                      std::chrono::seconds(lifetime->seconds), lifetime->kilobytes);
    }
}

void IkeSession::handleDelete(const DeletePayload& deleted) {
    if (deleted.doi > IPSEC_DOI) {
        badMessageLog().warn("Invalid DOI in delete message!");
        return;
    }
    vpnInformation("Delete from gateway, protocol %d", deleted.protocol);
    for (const Octets& spi : deleted.spis) {
        if (deleted.protocol == ISAKMP_PROTOCOL)
            m_context.sessions.closeDeleted(spi);
        else if (deleted.protocol != static_cast<uint8_t>(IpsecProtocol::compression) && spi.size() == 4)
            m_context.sas.remove(static_cast<uint32_t>(OctetReader(spi).u32()));
    }
}

void IkeSession::sendDeletes(const std::vector<IpsecSa>& inbound) {
    if (m_state != State::established)
        return;
    Payloads deletes;
    for (const IpsecSa& sa : inbound)
        if (sa.spi != 0)
            deletes.push_back(DeletePayload{.protocol = static_cast<uint8_t>(sa.protocol),
                                            .spis = {OctetWriter().u32(sa.spi).take()}});
    if (!deletes.empty())
        m_context.transport.send(m_sa.path, informationalMessage(m_sa, std::move(deletes)));
}
