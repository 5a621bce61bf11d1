#include "manager/vpn/ike/engine/ikeSession.h"

#include <algorithm>
#include <utility>

#include "manager/vpn/ike/exchanges/aggressiveMode.h"
#include "manager/vpn/ike/exchanges/mainMode.h"
#include "manager/vpn/ike/exchanges/notifications.h"
#include "manager/vpn/ike/exchanges/quickMode.h"
#include "manager/vpn/ike/exchanges/transactions.h"
#include "manager/vpn/log/lastError.h"
#include "manager/vpn/log/vpnLog.h"
#include "platform/network/socketAddress.h"

namespace {

using Progress = ExchangeAnswer::Progress;

constexpr std::chrono::seconds MAX_LIFETIME{21474836};
constexpr int PERCENT_BEFORE_REPLACED = 80;  // of the lifetime
constexpr auto LINGER_TIME = 30s;
constexpr auto TIME_TO_TAKE_LAST_MESSAGE = 50ms;  // some gateways drop a message that follows it at once
constexpr auto XAUTH_TIMEOUT = 2min;             // for the gateway to ask, and for its verdict on the reply
constexpr auto USER_TIMEOUT = 2h;
constexpr auto ADDRESS_TIMEOUT = 10s;
constexpr auto INSTALL_RETRY_INTERVAL = 5s;
constexpr std::chrono::seconds NAT_KEEP_ALIVE{20};
constexpr int MAX_INSTALLS = 5;

std::unique_ptr<IkeExchange> phase1Exchange(IsakmpSa& sa) {
    if (sa.tunnel.mode == IkeMode::main)
        return std::make_unique<MainMode>(sa);
    return std::make_unique<AggressiveMode>(sa);
}

}  // namespace

IkeSession::IkeSession(const IkeSessionContext& context, IsakmpSa sa)
    : m_context(context),
      m_sa(std::move(sa)),
      m_lifetimeTimer(context.agenda),
      m_stepTimer(context.agenda),
      m_keepAliveTimer(context.agenda) {
    const auto type = static_cast<ExchangeType>(m_sa.tunnel.mode);
    m_phase1 = std::make_unique<Conversation>(m_sa, type, 0, phase1Exchange(m_sa), context.agenda, context.transport);
    m_phase1->onNoAnswer([this] {
        if (isCallerUnproven())
            return close({});
        vpnSetLastError(VpnError::noPhase1Response, "IKMPD");
        vpnError("IKE Phase1 no response");
        close({});
    });
}

void IkeSession::begin() {
    vpnInformation("Phase1 negotiation started with %s", SocketAddress::ofIPv4(m_sa.path.gateway).text().c_str());
    if (!m_phase1->begin())
        close({});
}

void IkeSession::take(const IkePath& path, const IsakmpEnvelope& message, OctetView whole) {
    switch (message.header.exchange) {
        case ExchangeType::mainMode:
        case ExchangeType::aggressive:
            takePhase1(path, message, whole);
            break;
        case ExchangeType::informational:
            takeInformational(path, message);
            break;
        case ExchangeType::transaction:
        case ExchangeType::quickMode:
            takeUnderPhase1(path, message, whole);
            break;
    }
    expireIfDue();
}

// Until phase 1 is complete, a message can only be judged by its cookies, and its path may be new. If the exchange
// ignores the message, cookie and path are restored.
void IkeSession::takePhase1(const IkePath& path, const IsakmpEnvelope& message, OctetView whole) {
    if (message.header.exchange != m_phase1->type())
        return;
    const Cookie formerCookie = m_sa.secrets.responderCookie;
    const IkePath formerPath = m_sa.path;
    if (m_state == State::connecting) {
        if (formerCookie == NO_COOKIE)
            m_sa.secrets.responderCookie = message.header.responderCookie;
        m_sa.path = path;
    }
    auto answer = m_phase1->take(message, whole);
    if (!answer || answer->progress == Progress::ignored) {
        m_sa.secrets.responderCookie = formerCookie;
        m_sa.path = formerPath;
    }
    if (answer)
        handleAnswer(*m_phase1, *answer);
}

void IkeSession::takeUnderPhase1(const IkePath& path, const IsakmpEnvelope& message, OctetView whole) {
    if (!m_sa.keys || m_state == State::connecting || !message.header.encrypted)
        return;
    Conversation* conversation = m_conversations.find(message.header.exchange, message.header.messageId);
    const bool isNew = !conversation;
    if (isNew) {
        if (m_conversations.isUsedId(message.header.messageId))
            return;
        const uint32_t id = message.header.messageId;
        std::unique_ptr<IkeExchange> exchange;
        if (message.header.exchange == ExchangeType::transaction)
            exchange = std::make_unique<GatewayTransaction>(m_sa, id);
        else
            exchange = std::make_unique<QuickMode>(m_sa, id, m_context.sas);
        conversation = &startConversation(message.header.exchange, id, std::move(exchange));
    }
    auto answer = conversation->take(message, whole);
    const bool isAccepted = answer && answer->progress != Progress::ignored;
    if (isAccepted)
        m_sa.path = path;
    // Vovora's gateways log a phone out that does not complain of their unreadable messages.
    if (answer && (!isNew || isAccepted || m_sa.habits().isVovora))
        handleAnswer(*conversation, *answer);
    if (isNew && !isAccepted)
        m_conversations.remove(*conversation);
}

Conversation& IkeSession::startConversation(ExchangeType type, uint32_t messageId,
                                            std::unique_ptr<IkeExchange> exchange) {
    Conversation& conversation = m_conversations.add(std::make_unique<Conversation>(
        m_sa, type, messageId, std::move(exchange), m_context.agenda, m_context.transport));
    conversation.onNoAnswer([this, &conversation] { handleSilence(conversation); });
    return conversation;
}

void IkeSession::handleSilence(Conversation& conversation) {
    const QuickMode* const quickMode = ownQuickMode(conversation);
    if (!quickMode)
        return fail(conversation);
    vpnSetLastError(VpnError::noPhase2Response, "IKMPD");
    vpnError("IKE Phase2 No Response");
    if (!hasHadTrafficSas()) {
        fail(conversation);
        if (m_conversations.areAllFinished())
            close({});
    } else if (hasGatewayForgotten(*quickMode->selector())) {
        closeQuietly(TellGateway::no);
        m_context.sessions.startSuccessor(*this);
    } else {
        m_conversations.remove(conversation);
    }
}

// Some gateways do not answer a request for traffic that they do not carry, although they still know the session. So it
// counts as forgotten only if this traffic had SAs before, or if no SA is left.
bool IkeSession::hasGatewayForgotten(const IpsecSelector& unanswered) const {
    return std::ranges::find(m_withSas, unanswered) != m_withSas.end() || !m_context.sas.hasSas(m_sa.path.gateway);
}

// A notice of INITIAL_CONTACT ends all older SAs. It can come in the same message as a new one, so notices are handled
// before the SA is installed. In phase 1 they are handled last, since nothing proves them before it is complete.
void IkeSession::handleAnswer(Conversation& conversation, const ExchangeAnswer& answer) {
    const bool isPhase1 = &conversation == m_phase1.get();
    if (answer.complaint)
        sendComplaint(conversation, *answer.complaint);
    if (!isPhase1)
        handleNotice(answer.notices);
    if (m_state == State::closed || answer.progress == Progress::ignored)
        return;
    if (answer.progress == Progress::goesOn)
        continueExchange(conversation, answer);
    else if (answer.progress == Progress::failed && isPhase1)
        close({.result = answer.reason, .gatewayChain = m_sa.gatewayChain});
    else if (answer.progress == Progress::failed)
        fail(conversation);
    else if (answer.sas)
        install(conversation, answer, 1);
    else
        finish(conversation, answer);
    if (isPhase1)
        handleNotice(answer.notices);
}

void IkeSession::sendComplaint(const Conversation& conversation, const NotifyPayload& complaint) {
    if (m_sa.habits().isVovora && conversation.type() == ExchangeType::quickMode) {
        vpnInformation("Response to Vovora keepalive");
        sendInformation(NotifyPayload{.protocol = 0, .type = complaint.type, .spi = Octets(4)});
        return;
    }
    if (!isCallerUnproven())
        vpnSetLastError(VpnError::gatewayWasNotified, "NOTIFY", complaint.type);
    sendInformation(complaint);
}

void IkeSession::continueExchange(Conversation& conversation, const ExchangeAnswer& answer) {
    if (!answer.reply.empty())
        conversation.send(answer.reply, Conversation::Expects::answer, answer.inClear);
    if (!answer.xauthRequest)
        return;
    m_conversations.removeEarlierTransactions(conversation);
    if (!m_isReady)
        m_stepTimer.start(USER_TIMEOUT, [this] { close({}); });
    XauthRequest question = *answer.xauthRequest;
    question.isFirst = !std::exchange(m_wasAskedForUser, true);
    m_context.owner.credentialsWanted(question);
}

void IkeSession::install(Conversation& conversation, const ExchangeAnswer& answer, int tries) {
    for (const auto* direction : {&answer.sas->outbound, &answer.sas->inbound})
        for (const IpsecSa& sa : *direction)
            m_context.recentSpis.add(sa.spi);
    IpsecSaPair pair = *answer.sas;
    const bool isFirst = std::ranges::find(m_withSas, pair.selector) == m_withSas.end();
    const bool isDoubted = std::ranges::find(m_inDoubt, pair.selector) != m_inDoubt.end();
    pair.isStandby = pair.isStandby && !isFirst && !isDoubted;  // then the gateway may lack the old SAs
    if (m_context.sas.install(pair)) {
        if (isFirst)
            m_withSas.push_back(pair.selector);
        std::erase(m_inDoubt, pair.selector);
        if (m_sa.habits().isVovora)
            startVovoraKeepAlives(*answer.sas);
        finish(conversation, answer);
        return;
    }
    vpnWarning("Failed to add IPsec SA!!, Retryng");
    if (tries == MAX_INSTALLS)
        fail(conversation);
    else
        conversation.after(INSTALL_RETRY_INTERVAL,
                           [this, &conversation, answer, tries] { install(conversation, answer, tries + 1); });
}

void IkeSession::finish(Conversation& conversation, const ExchangeAnswer& answer) {
    if (!answer.reply.empty())
        conversation.send(answer.reply, Conversation::Expects::nothing);
    conversation.finish();
    if (&conversation == m_phase1.get()) {
        finishPhase1();
        return;
    }
    conversation.after(LINGER_TIME, [this, &conversation] { m_conversations.remove(conversation); });
    conversation.reportOutcome(true);
    if (!answer.xauthPassed)
        return;
    m_conversations.removeEarlierTransactions(conversation);
    if (*answer.xauthPassed)
        becomeReady();
    else
        close({.result = Phase1Result::passwordRefused});
}

void IkeSession::fail(Conversation& conversation) {
    if (ownQuickMode(conversation))
        m_firstOffer += offersFrom(m_firstOffer, m_sa.tunnel.phase2).size();
    conversation.reportOutcome(false);
    m_conversations.remove(conversation);
}

void IkeSession::finishPhase1() {
    m_state = State::established;
    m_establishedSince = m_context.agenda.now();
    startLifetime();
    if (m_sa.nat.phoneIsBehind)
        m_context.natKeepAlive.start(m_sa.path, NAT_KEEP_ALIVE);
    const bool userFollows = m_sa.tunnel.userFollows && m_sa.role == IkeRole::initiator;
    if (userFollows || usesXauth(m_sa.tunnel.authentication))
        m_stepTimer.start(XAUTH_TIMEOUT, [this] { close({}); });
    else if (m_sa.role == IkeRole::initiator && m_sa.tunnel.mode == IkeMode::aggressive)
        m_stepTimer.start(TIME_TO_TAKE_LAST_MESSAGE, [this] { becomeReady(); });
    else
        becomeReady();
}

void IkeSession::startLifetime() {
    const auto lifetime = std::min(std::chrono::seconds(m_sa.agreed->lifetime.seconds), MAX_LIFETIME);
    if (lifetime == 0s)
        return;
    m_expiry = m_context.agenda.now() + lifetime;
    m_lifetimeTimer.start(lifetime * PERCENT_BEFORE_REPLACED / 100, [this] { handOver(); });
}

void IkeSession::becomeReady() {
    if (m_state != State::established || m_isReady)
        return;
    m_stepTimer.cancel();
    if (m_sa.path.overTcp) {
        m_context.transport.closeTcp();
        m_sa.path.overTcp = false;
        m_sa.path.localPort = m_sa.path.remotePort = m_context.transport.natOffers().toPort4500 ? NAT_PORT : IKE_PORT;
    }
    const auto selectors = m_context.sas.selectors(m_sa.path.gateway);
    if (mustAskForAddress() && !selectors.empty()) {
        m_hasAskedForAddress = true;
        m_stepTimer.start(ADDRESS_TIMEOUT, [this] { becomeReady(); });
        requestConfiguration(selectors.front().local.address);
        return;
    }
    m_isReady = true;
    if (const auto attempt = std::exchange(m_attempt, std::nullopt))
        m_context.owner.phase1Ended({*attempt, Phase1Result::done, m_sa.gatewayChain});
    for (const IpsecSelector& selector : std::exchange(m_pending, {}))
        startQuickMode(selector);
}

// Gateways refuse SAs for an address that they have not lent under the same phase 1. While the owner waits for this
// session (m_attempt), the owner asks for the address itself.
bool IkeSession::mustAskForAddress() const {
    const bool hasOne = m_sa.configuration && m_sa.configuration->address != 0;
    return m_sa.tunnel.asksForAddress && !m_attempt && !hasOne && !m_hasAskedForAddress;
}

void IkeSession::acquire(const IpsecSelector& selector) {
    if (isReady())
        startQuickMode(selector);
    else if (std::ranges::find(m_pending, selector) == m_pending.end())
        m_pending.push_back(selector);
}

void IkeSession::startQuickMode(const IpsecSelector& selector) {
    if (m_sa.habits().isVovora) {
        vpnInformation("Ignoring QM start request from IPsec stack because peer is Vovora gateway!!!");
        m_context.owner.sasAgreed(selector, false);
        return;
    }
    for (const auto& one : m_conversations) {
        const QuickMode* const running = ownQuickMode(*one);
        if (running && running->selector() == selector)
            return;
    }
    const uint32_t id = randomNumber();
    Conversation& conversation = startConversation(
        ExchangeType::quickMode, id, std::make_unique<QuickMode>(m_sa, id, m_context.sas, selector, m_firstOffer));
    conversation.onOutcome([this, selector](bool worked) { m_context.owner.sasAgreed(selector, worked); });
    if (!conversation.begin())
        fail(conversation);
}

void IkeSession::requestConfiguration(uint32_t address) {
    const uint32_t id = randomNumber();
    Conversation& conversation =
        startConversation(ExchangeType::transaction, id, std::make_unique<ConfigurationRequest>(m_sa, id, address));
    conversation.onOutcome([this](bool worked) {
        m_context.owner.configurationArrived(worked ? m_sa.configuration : std::nullopt);
        becomeReady();
    });
    if (!conversation.begin())
        fail(conversation);
}

bool IkeSession::sendXauthReply(const XauthRequest& request) {
    Conversation* conversation = m_conversations.find(ExchangeType::transaction, request.messageId);
    const auto* transaction = conversation ? dynamic_cast<GatewayTransaction*>(&conversation->exchange()) : nullptr;
    if (!transaction || m_state != State::established)
        return false;
    if (!m_isReady)
        m_stepTimer.start(XAUTH_TIMEOUT, [this] { close({}); });
    // The gateway answers the user's name and password with its verdict. It does not answer a refusal.
    const bool givesUp = std::ranges::find(request.reply, XAUTH_STATUS, &IkeAttribute::type) != request.reply.end();
    m_hasLoginFailed |= givesUp && !m_isReady;
    conversation->send(transaction->xauthReply(request),
                       givesUp ? Conversation::Expects::nothing : Conversation::Expects::answer);
    return true;
}

void IkeSession::expireIfDue() {
    const uint32_t kilobytes = m_state == State::established ? m_sa.agreed->lifetime.kilobytes : 0;
    if (kilobytes > 0 && m_sa.encryptedOctets / 1024 > kilobytes)
        expire();
}

void IkeSession::expire() {
    m_state = State::expiring;
    handOver();
}

// If the router at home has got another port or address, these messages tell the gateway the new path. If the gateway
// does not answer them, it has forgotten phase 1. If they were sent before and are still unanswered, a new session
// follows at once.
void IkeSession::renew() {
    const bool hasAsked = awaitsSas();
    m_inDoubt = m_withSas;
    if (!hasAsked)
        for (const IpsecSelector& selector : m_withSas)
            startQuickMode(selector);
    if (hasAsked || !awaitsSas())
        handOver();
}

const QuickMode* IkeSession::ownQuickMode(const Conversation& conversation) {
    return conversation.hasOutcomeHandler() ? dynamic_cast<const QuickMode*>(&conversation.exchange()) : nullptr;
}

bool IkeSession::awaitsSas() const {
    return std::ranges::any_of(m_conversations, [](const auto& one) { return ownQuickMode(*one) != nullptr; });
}

void IkeSession::handOver() {
    m_context.sessions.startSuccessor(*this);
    closeOnceReplaced();
}

// The session stays until the new one has SAs for traffic: many gateways delete the SAs together with their phase 1.
void IkeSession::closeOnceReplaced() {
    m_lifetimeTimer.start(LINGER_TIME, [this] {
        const bool isFinished = m_state == State::expiring;
        if (m_context.sessions.hasSuccessor(*this) || (isFinished && !m_context.sas.hasSas(m_sa.path.gateway))) {
            sendInformation(DeletePayload{.spis = {cookiesOf(m_sa)}});
            close({});
        } else if (!isFinished && m_expiry && m_context.agenda.now() >= *m_expiry) {
            expire();
        } else {
            closeOnceReplaced();
        }
    });
}

bool IkeSession::hasLasted() const {
    constexpr auto MAX_REFUSAL = 10s;
    return m_establishedSince && m_context.agenda.now() - *m_establishedSince > MAX_REFUSAL;
}

void IkeSession::closeQuietly(TellGateway tellGateway) {
    if (m_state == State::established && tellGateway == TellGateway::yes)
        sendInformation(DeletePayload{.spis = {cookiesOf(m_sa)}});
    m_attempt.reset();
    m_pending.clear();
    for (const auto& conversation : m_conversations)
        conversation->onOutcome(nullptr);
    close({});
}

void IkeSession::close(Phase1Outcome outcome) {
    if (m_state == State::closed)
        return;
    m_state = State::closed;
    m_hasLoginFailed |= outcome.result == Phase1Result::passwordRefused;
    m_phase1->finish();
    m_lifetimeTimer.cancel();
    m_stepTimer.cancel();
    m_keepAliveTimer.cancel();
    m_context.sessions.noteClosed();
    if (m_sa.path.overTcp)
        m_context.transport.closeTcp();
    if (const auto attempt = std::exchange(m_attempt, std::nullopt)) {
        outcome.attempt = *attempt;
        m_context.owner.phase1Ended(outcome);
    }
    for (const IpsecSelector& selector : std::exchange(m_pending, {}))
        m_context.owner.sasAgreed(selector, false);
    for (const auto& conversation : m_conversations) {
        conversation->finish();
        conversation->reportOutcome(false);
    }
}

void IkeSession::sendInformation(Payload payload) {
    m_context.transport.send(m_sa.path, informationalMessage(m_sa, {std::move(payload)}));
}

void IkeSession::startVovoraKeepAlives(const IpsecSaPair& pair) {
    const IkeCfgRecord record = m_sa.configuration.value_or(IkeCfgRecord{});
    if (pair.encapsulation == IpsecEncapsulation::udp) {
        IkePath path = m_sa.path;
        path.localPort = pair.localPort;
        path.remotePort = pair.remotePort;
        m_context.natKeepAlive.start(path, record.natKeepAlive);
    }
    if (m_sa.configuration)
        sendKeepAliveWhenIdle(record.keepAlive);
}

// Sends a keep-alive whenever the gateway has got no other message for this time.
void IkeSession::sendKeepAliveWhenIdle(std::chrono::seconds interval) {
    auto idle = m_context.sessions.sinceLastSent();
    if (idle >= interval) {
        m_context.transport.send(m_sa.path, vovoraKeepAlive(m_sa));
        idle = 0s;
    }
    m_keepAliveTimer.start(interval - idle, [this, interval] { sendKeepAliveWhenIdle(interval); });
}
