#include "manager/vpn/ike/engine/exchangeRunner.h"

#include <algorithm>
#include <utility>

#include "manager/vpn/ike/engine/badMessageLog.h"
#include "manager/vpn/ike/engine/ikeTrace.h"
#include "manager/vpn/ike/exchanges/vovora.h"
#include "manager/vpn/ike/keys/messageHash.h"
#include "manager/vpn/ike/keys/payloadCipher.h"
#include "manager/vpn/ike/message/isakmpWriter.h"
#include "manager/vpn/ike/message/notifyType.h"
#include "manager/vpn/log/vpnLog.h"

namespace {

constexpr int MAX_DUPLICATE_REPLIES = 4;

struct RetransmissionRule {
    std::chrono::seconds interval;
    int count;
};
constexpr RetransmissionRule retransmissionOf(ExchangeType type) {
    return type == ExchangeType::transaction ? RetransmissionRule{6s, 10} : RetransmissionRule{2s, 4};
}

Octets encrypted(IsakmpSa& sa, IsakmpHeader header, const Payloads& payloads, Octets& iv) {
    auto body = encryptBody(sa.keys->agreed.cipher, sa.keys->cipherKey, iv, bodyOctets(payloads));
    if (!body) {
        vpnError("Unable to encrypt payload!");
        return {};
    }
    iv = std::move(body->nextIv);
    sa.encryptedOctets += body->octets.size();
    header.encrypted = true;
    return messageOctets(header, payloadTypeOf(payloads[0]), body->octets);
}

IsakmpHeader headerOf(const IsakmpSa& sa, ExchangeType type, uint32_t messageId) {
    return {.initiatorCookie = sa.secrets.initiatorCookie,
            .responderCookie = sa.secrets.responderCookie,
            .exchange = type,
            .messageId = messageId};
}

}  // namespace

Octets informationalMessage(IsakmpSa& sa, Payloads payloads) {
    traceIke("phone", ExchangeType::informational, payloads);
    const uint32_t messageId = randomNumber();
    const IsakmpHeader header = headerOf(sa, ExchangeType::informational, messageId);
    if (!sa.keys)
        return messageOctets(header, payloadTypeOf(payloads[0]), bodyOctets(payloads));
    Octets iv = exchangeIv(*sa.keys, messageId);
    return encrypted(sa, header, withHash(*sa.keys, messageId, std::move(payloads)), iv);
}

Octets vovoraKeepAlive(IsakmpSa& sa) {
    constexpr uint8_t KEEP_ALIVE_VERSION = 0x99;
    IsakmpHeader header = headerOf(sa, ExchangeType::quickMode, randomNumber());
    header.version = KEEP_ALIVE_VERSION;
    Octets iv = exchangeIv(*sa.keys, header.messageId);
    return encrypted(sa, header, vovoraKeepAlivePayloads(), iv);
}

ExchangeRunner::ExchangeRunner(IsakmpSa& sa, ExchangeType type, uint32_t messageId,
                               std::unique_ptr<IkeExchange> exchange, Scheduler& scheduler, IkeTransport& transport)
    : m_sa(sa),
      m_type(type),
      m_isPhase1(type == ExchangeType::mainMode || type == ExchangeType::aggressive),
      m_messageId(messageId),
      m_exchange(std::move(exchange)),
      m_transport(transport),
      m_timer(scheduler),
      m_iv(m_isPhase1 ? Octets{} : exchangeIv(*sa.keys, messageId)) {}

bool ExchangeRunner::start() {
    const auto first = m_exchange->start();
    if (!first)
        return false;
    send(*first, Expects::reply);
    return true;
}

std::optional<ExchangeResult> ExchangeRunner::handle(const IsakmpEnvelope& message, OctetView raw) {
    if (std::ranges::equal(raw, m_lastReceived)) {
        answerDuplicate();
        return std::nullopt;
    }
    if (m_isFinished || !isAcceptable(message.header))
        return std::nullopt;
    std::optional<PlainText> plain;
    if (message.header.encrypted) {
        plain = decryptBody(m_sa.keys->agreed.cipher, m_sa.keys->cipherKey, iv(), message.body);
        if (!plain) {
            badMessageLog().warn("Unable to decrypt payload!");
            traceUndecodable(raw);
            return std::nullopt;
        }
    }
    const ReadBody read = readBody(message.firstPayload, plain ? OctetView(plain->octets) : message.body);
    if (!read.body) {
        badMessageLog().warn("Invalid payload. err=%d pktlen %zu", read.error, raw.size());
        traceUndecodable(raw);
        return ExchangeResult{
            .progress = ExchangeResult::Progress::ignored,
            .errorNotify = NotifyPayload{.type = read.error, .data = {message.body.begin(), message.body.end()}}};
    }
    traceIke("gateway", m_type, read.body->payloads);
    ExchangeResult result = m_exchange->handle(*read.body);
    if (result.progress == ExchangeResult::Progress::ignored)
        return std::nullopt;
    if (plain) {
        iv() = std::move(plain->nextIv);
        m_sa.encryptedOctets += message.body.size();
        for (const NotifyPayload* notify : allOf<NotifyPayload>(read.body->payloads))
            result.notifications.push_back(*notify);
    }
    m_lastReceived.assign(raw.begin(), raw.end());
    m_lastSent.clear();
    m_answeredDuplicates = 0;
    m_timer.cancel();
    return result;
}

// Every message after the initiator's first must contain the responder's cookie. It proves that the sender receives the
// phone's messages, and so has not spoofed its address. In phase 1 some gateways send plaintext even when there are
// keys.
bool ExchangeRunner::isAcceptable(const IsakmpHeader& header) const {
    if (hasReceived() && header.responderCookie == NO_COOKIE)
        return false;
    return header.encrypted ? m_sa.keys.has_value() : m_isPhase1;
}

void ExchangeRunner::answerDuplicate() {
    if (!m_lastSent.empty() && m_answeredDuplicates++ < MAX_DUPLICATE_REPLIES)
        m_transport.send(m_sa.path, m_lastSent);
}

void ExchangeRunner::send(const Payloads& payloads, Expects expects, bool inClear) {
    traceIke("phone", m_type, payloads);
    const IsakmpHeader header = headerOf(m_sa, m_type, m_messageId);
    m_lastSent = m_sa.keys && !inClear ? encrypted(m_sa, header, payloads, iv())
                                       : messageOctets(header, payloadTypeOf(payloads[0]), bodyOctets(payloads));
    m_retransmissions = 0;
    m_transport.send(m_sa.path, m_lastSent);
    if (expects == Expects::reply)
        m_timer.start(retransmissionOf(m_type).interval, [this] { retransmit(); });
    else
        m_timer.cancel();
}

void ExchangeRunner::retransmit() {
    if (m_retransmissions++ == retransmissionOf(m_type).count) {
        const Scheduler::Step step = std::move(m_onResponseTimeout);  // moved out, because it may destroy the exchange
        step();
        return;
    }
    const bool peerRetransmits = m_isPhase1 && m_sa.role == IkeRole::responder;
    if (!m_sa.path.overTcp && !peerRetransmits)
        m_transport.send(m_sa.path, m_lastSent);
    m_timer.start(retransmissionOf(m_type).interval, [this] { retransmit(); });
}

void ExchangeRunner::finish() {
    m_isFinished = true;
    m_timer.cancel();
}

void ExchangeRunner::reportOutcome(bool worked) {
    if (const Outcome outcome = std::exchange(m_outcome, nullptr))
        outcome(worked);
}
