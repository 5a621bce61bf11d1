#include "manager/vpn/ike/engine/negotiation.h"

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

constexpr std::chrono::seconds LONGEST_LIFETIME{21474836};
constexpr int PERCENT_BEFORE_REPLACED = 80;  // of a life
constexpr auto TIME_FOR_LATE_MESSAGES = 30s;
constexpr auto TIME_TO_TAKE_LAST_MESSAGE = 50ms;  // some gateways drop what follows it at once
constexpr auto TIME_FOR_XAUTH = 2min;             // for the gateway to ask, and to judge the answer
constexpr auto TIME_FOR_USER = 2h;
constexpr auto TIME_FOR_ADDRESS = 10s;
constexpr auto PAUSE_AFTER_REFUSED_INSTALL = 5s;
constexpr std::chrono::seconds NAT_KEEP_ALIVE{20};
constexpr int MOST_INSTALLS = 5;

std::unique_ptr<IkeExchange> phase1Exchange(IsakmpSa& sa) {
    if (sa.tunnel.mode == IkeMode::main)
        return std::make_unique<MainMode>(sa);
    return std::make_unique<AggressiveMode>(sa);
}

}  // namespace

Negotiation::Negotiation(const IkeSurroundings& around, IsakmpSa sa)
    : m_around(around),
      m_sa(std::move(sa)),
      m_lifetime(around.agenda),
      m_pause(around.agenda),
      m_keepAlive(around.agenda) {
    const auto type = static_cast<ExchangeType>(m_sa.tunnel.mode);
    m_phase1 = std::make_unique<Conversation>(m_sa, type, 0, phase1Exchange(m_sa), around.agenda, around.transport);
    m_phase1->onSilence([this] {
        if (mayBeStranger())
            return die({});
        vpnSetLastError(VpnError::noPhase1Response, "IKMPD");
        vpnError("IKE Phase1 no response");
        die({});
    });
}

void Negotiation::begin() {
    vpnInformation("Phase1 negotiation started with %s", SocketAddress::ofIPv4(m_sa.path.gateway).text().c_str());
    if (!m_phase1->begin())
        die({});
}

void Negotiation::take(const IkePath& path, const IsakmpEnvelope& message, OctetView whole) {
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

// Until phase 1 is done nothing proves a message but its cookies, and it may come from another port than the last.
void Negotiation::takePhase1(const IkePath& path, const IsakmpEnvelope& message, OctetView whole) {
    if (message.header.exchange != m_phase1->type())
        return;
    const Cookie formerCookie = m_sa.secrets.responderCookie;
    const IkePath formerPath = m_sa.path;
    if (m_state == State::larval) {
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
        act(*m_phase1, *answer);
}

void Negotiation::takeUnderPhase1(const IkePath& path, const IsakmpEnvelope& message, OctetView whole) {
    if (!m_sa.keys || m_state == State::larval || !message.header.encrypted)
        return;
    Conversation* conversation = m_conversations.find(message.header.exchange, message.header.messageId);
    const bool isNew = !conversation;
    if (isNew) {
        if (m_conversations.isOld(message.header.messageId))
            return;
        const uint32_t id = message.header.messageId;
        std::unique_ptr<IkeExchange> exchange;
        if (message.header.exchange == ExchangeType::transaction)
            exchange = std::make_unique<GatewayTransaction>(m_sa, id);
        else
            exchange = std::make_unique<QuickMode>(m_sa, id, m_around.sas);
        conversation = &open(message.header.exchange, id, std::move(exchange));
    }
    auto answer = conversation->take(message, whole);
    const bool isAccepted = answer && answer->progress != Progress::ignored;
    if (isAccepted)
        m_sa.path = path;
    // Vovora's gateways log out who is silent when they send what nobody can read.
    if (answer && (!isNew || isAccepted || m_sa.habits().isVovora))
        act(*conversation, *answer);
    if (isNew && !isAccepted)
        m_conversations.remove(*conversation);
}

Conversation& Negotiation::open(ExchangeType type, uint32_t messageId, std::unique_ptr<IkeExchange> exchange) {
    Conversation& conversation = m_conversations.add(std::make_unique<Conversation>(
        m_sa, type, messageId, std::move(exchange), m_around.agenda, m_around.transport));
    conversation.onSilence([this, &conversation] { fellSilent(conversation); });
    return conversation;
}

void Negotiation::fellSilent(Conversation& conversation) {
    const bool isOwnQuickMode = conversation.type() == ExchangeType::quickMode && conversation.isAwaited();
    if (isOwnQuickMode) {
        vpnSetLastError(VpnError::noPhase2Response, "IKMPD");
        vpnError("IKE Phase2 No Response");
    }
    if (isOwnQuickMode && hasKeyedTraffic()) {
        if (!isForgotten(*static_cast<const QuickMode&>(conversation.exchange()).selector()))
            return m_conversations.remove(conversation);
        end(TellGateway::no);
        m_around.family.replace(*this);
        return;
    }
    fail(conversation);
    if (isOwnQuickMode && m_conversations.areOver())
        die({});
}

// Some gateways say nothing to a wish for traffic that they do not carry, and go on with the rest.
bool Negotiation::isForgotten(const IpsecSelector& unanswered) const {
    return std::ranges::find(m_keyed, unanswered) != m_keyed.end() || !m_around.sas.hasSas(m_sa.path.gateway);
}

// Who has lost all older SAs says so together with the new ones, so notices come first; but until phase 1 is done
// nothing proves them.
void Negotiation::act(Conversation& conversation, const ExchangeAnswer& answer) {
    const bool isPhase1 = &conversation == m_phase1.get();
    if (answer.complaint)
        complain(conversation, *answer.complaint);
    if (!isPhase1)
        hear(answer.notices);
    if (m_state == State::dead || answer.progress == Progress::ignored)
        return;
    if (answer.progress == Progress::goesOn)
        goOn(conversation, answer);
    else if (answer.progress == Progress::failed && isPhase1)
        die({.result = answer.reason, .gatewayChain = m_sa.gatewayChain});
    else if (answer.progress == Progress::failed)
        fail(conversation);
    else if (answer.sas)
        install(conversation, answer, 1);
    else
        finish(conversation, answer);
    if (isPhase1)
        hear(answer.notices);
}

void Negotiation::complain(const Conversation& conversation, const NotifyPayload& complaint) {
    if (m_sa.habits().isVovora && conversation.type() == ExchangeType::quickMode) {
        vpnInformation("Response to Vovora keepalive");
        tell(NotifyPayload{.protocol = 0, .type = complaint.type, .spi = Octets(4)});
        return;
    }
    if (!mayBeStranger())
        vpnSetLastError(VpnError::gatewayWasNotified, "NOTIFY", complaint.type);
    tell(complaint);
}

void Negotiation::goOn(Conversation& conversation, const ExchangeAnswer& answer) {
    if (!answer.reply.empty())
        conversation.send(answer.reply, Conversation::Expects::answer, answer.inClear);
    if (!answer.question)
        return;
    m_conversations.removeQuestions(conversation);
    if (!m_isReady)
        m_pause.start(TIME_FOR_USER, [this] { die({}); });
    XauthRequest question = *answer.question;
    question.isFirst = !std::exchange(m_wasAskedForUser, true);
    m_around.owner.credentialsWanted(question);
}

void Negotiation::install(Conversation& conversation, const ExchangeAnswer& answer, int tries) {
    for (const auto* direction : {&answer.sas->outbound, &answer.sas->inbound})
        for (const IpsecSa& sa : *direction)
            m_around.recentSpis.add(sa.spi);
    IpsecSaPair pair = *answer.sas;
    const bool isFirst = std::ranges::find(m_keyed, pair.selector) == m_keyed.end();
    const bool isDoubted = std::ranges::find(m_doubted, pair.selector) != m_doubted.end();
    pair.waits = pair.waits && !isFirst && !isDoubted;  // the gateway may have those before it no more
    if (m_around.sas.install(pair)) {
        if (isFirst)
            m_keyed.push_back(pair.selector);
        std::erase(m_doubted, pair.selector);
        if (m_sa.habits().isVovora)
            startVovoraKeepAlives(*answer.sas);
        finish(conversation, answer);
        return;
    }
    vpnWarning("Failed to add IPsec SA!!, Retryng");
    if (tries == MOST_INSTALLS)
        fail(conversation);
    else
        conversation.after(PAUSE_AFTER_REFUSED_INSTALL,
                           [this, &conversation, answer, tries] { install(conversation, answer, tries + 1); });
}

void Negotiation::finish(Conversation& conversation, const ExchangeAnswer& answer) {
    if (!answer.reply.empty())
        conversation.send(answer.reply, Conversation::Expects::nothing);
    conversation.finish();
    if (&conversation == m_phase1.get()) {
        phase1IsDone();
        return;
    }
    conversation.after(TIME_FOR_LATE_MESSAGES, [this, &conversation] { m_conversations.remove(conversation); });
    conversation.conclude(true);
    if (!answer.xauthPassed)
        return;
    m_conversations.removeQuestions(conversation);
    if (*answer.xauthPassed)
        becomeReady();
    else
        die({.result = Phase1Result::passwordRefused});
}

void Negotiation::fail(Conversation& conversation) {
    if (conversation.type() == ExchangeType::quickMode && conversation.isAwaited())
        m_firstOffer += offersFrom(m_firstOffer, m_sa.tunnel.phase2).size();
    conversation.conclude(false);
    m_conversations.remove(conversation);
}

void Negotiation::phase1IsDone() {
    m_state = State::mature;
    m_matureSince = m_around.agenda.now();
    startLifetime();
    if (m_sa.nat.phoneIsBehind)
        m_around.natKeepAlive.start(m_sa.path, NAT_KEEP_ALIVE);
    const bool userFollows = m_sa.tunnel.userFollows && m_sa.role == IkeRole::initiator;
    if (userFollows || usesXauth(m_sa.tunnel.authentication))
        m_pause.start(TIME_FOR_XAUTH, [this] { die({}); });
    else if (m_sa.role == IkeRole::initiator && m_sa.tunnel.mode == IkeMode::aggressive)
        m_pause.start(TIME_TO_TAKE_LAST_MESSAGE, [this] { becomeReady(); });
    else
        becomeReady();
}

void Negotiation::startLifetime() {
    const auto lifetime = std::min(std::chrono::seconds(m_sa.agreed->lifetime.seconds), LONGEST_LIFETIME);
    if (lifetime == 0s)
        return;
    m_expiry = m_around.agenda.now() + lifetime;
    m_lifetime.start(lifetime * PERCENT_BEFORE_REPLACED / 100, [this] { giveWay(); });
}

void Negotiation::becomeReady() {
    if (m_state != State::mature || m_isReady)
        return;
    m_pause.cancel();
    if (m_sa.path.overTcp) {
        m_around.transport.closeTcp();
        m_sa.path.overTcp = false;
        m_sa.path.localPort = m_sa.path.remotePort = m_around.transport.natOffers().toPort4500 ? NAT_PORT : IKE_PORT;
    }
    const auto selectors = m_around.sas.selectors(m_sa.path.gateway);
    if (mustAskForAddress() && !selectors.empty()) {
        m_hasAskedForAddress = true;
        m_pause.start(TIME_FOR_ADDRESS, [this] { becomeReady(); });
        requestConfiguration(selectors.front().local.address);
        return;
    }
    m_isReady = true;
    if (const auto attempt = std::exchange(m_attempt, std::nullopt))
        m_around.owner.phase1Ended({*attempt, Phase1Result::done, m_sa.gatewayChain});
    for (const IpsecSelector& selector : std::exchange(m_pending, {}))
        startQuickMode(selector);
}

// Gateways refuse keys for an address that they have not lent under the same phase 1. Who builds the tunnel sees to it
// himself.
bool Negotiation::mustAskForAddress() const {
    const bool hasOne = m_sa.configuration && m_sa.configuration->address != 0;
    return m_sa.tunnel.asksForAddress && !m_attempt && !hasOne && !m_hasAskedForAddress;
}

void Negotiation::acquire(const IpsecSelector& selector) {
    if (isReady())
        startQuickMode(selector);
    else if (std::ranges::find(m_pending, selector) == m_pending.end())
        m_pending.push_back(selector);
}

void Negotiation::startQuickMode(const IpsecSelector& selector) {
    if (m_sa.habits().isVovora) {
        vpnInformation("Ignoring QM start request from IPsec stack because peer is Vovora gateway!!!");
        m_around.owner.sasAgreed(selector, false);
        return;
    }
    for (const auto& one : m_conversations) {
        const auto* running = dynamic_cast<const QuickMode*>(&one->exchange());
        if (running && one->isAwaited() && running->selector() == selector)
            return;
    }
    const uint32_t id = randomNumber();
    Conversation& conversation =
        open(ExchangeType::quickMode, id, std::make_unique<QuickMode>(m_sa, id, m_around.sas, selector, m_firstOffer));
    conversation.onOutcome([this, selector](bool worked) { m_around.owner.sasAgreed(selector, worked); });
    if (!conversation.begin())
        fail(conversation);
}

void Negotiation::requestConfiguration(uint32_t address) {
    const uint32_t id = randomNumber();
    Conversation& conversation =
        open(ExchangeType::transaction, id, std::make_unique<ConfigurationRequest>(m_sa, id, address));
    conversation.onOutcome([this](bool worked) {
        m_around.owner.configurationArrived(worked ? m_sa.configuration : std::nullopt);
        becomeReady();
    });
    if (!conversation.begin())
        fail(conversation);
}

bool Negotiation::answerQuestion(const XauthRequest& request) {
    Conversation* conversation = m_conversations.find(ExchangeType::transaction, request.messageId);
    const auto* transaction = conversation ? dynamic_cast<GatewayTransaction*>(&conversation->exchange()) : nullptr;
    if (!transaction || m_state != State::mature)
        return false;
    if (!m_isReady)
        m_pause.start(TIME_FOR_XAUTH, [this] { die({}); });
    // The gateway answers with its verdict; but who gives up has nothing to expect.
    const bool givesUp = std::ranges::find(request.reply, XAUTH_STATUS, &IkeAttribute::type) != request.reply.end();
    m_loginFailed |= givesUp && !m_isReady;
    conversation->send(transaction->answerQuestion(request),
                       givesUp ? Conversation::Expects::nothing : Conversation::Expects::answer);
    return true;
}

void Negotiation::expireIfDue() {
    const uint32_t kilobytes = m_state == State::mature ? m_sa.agreed->lifetime.kilobytes : 0;
    if (kilobytes > 0 && m_sa.encryptedOctets / 1024 > kilobytes)
        expire();
}

void Negotiation::expire() {
    m_state = State::expiring;
    giveWay();
}

// When the router at home takes another port or address, the gateway learns the new way from the phone's next message.
// If it does not answer that, it has forgotten phase 1.
void Negotiation::renew() {
    const bool hasAsked = awaitsKeys();
    m_doubted = m_keyed;
    if (!hasAsked)
        for (const IpsecSelector& selector : m_keyed)
            startQuickMode(selector);
    if (hasAsked || !awaitsKeys())
        giveWay();
}

bool Negotiation::awaitsKeys() const {
    return std::ranges::any_of(
        m_conversations, [](const auto& one) { return one->type() == ExchangeType::quickMode && one->isAwaited(); });
}

void Negotiation::giveWay() {
    m_around.family.replace(*this);
    leaveOnceReplaced();
}

// Many gateways end the traffic's keys together with the phase 1 that they come from.
void Negotiation::leaveOnceReplaced() {
    m_lifetime.start(TIME_FOR_LATE_MESSAGES, [this] {
        const bool isOver = m_state == State::expiring;
        if (m_around.family.isReplaced(*this) || (isOver && !m_around.sas.hasSas(m_sa.path.gateway))) {
            tell(DeletePayload{.spis = {cookiesOf(m_sa)}});
            die({});
        } else if (!isOver && m_expiry && m_around.agenda.now() >= *m_expiry) {
            expire();
        } else {
            leaveOnceReplaced();
        }
    });
}

bool Negotiation::hasProvedItself() const {
    constexpr auto LONGEST_REFUSAL = 10s;
    return m_matureSince && m_around.agenda.now() - *m_matureSince > LONGEST_REFUSAL;
}

void Negotiation::end(TellGateway tellGateway) {
    if (m_state == State::mature && tellGateway == TellGateway::yes)
        tell(DeletePayload{.spis = {cookiesOf(m_sa)}});
    m_attempt.reset();
    m_pending.clear();
    for (const auto& conversation : m_conversations)
        conversation->onOutcome(nullptr);
    die({});
}

void Negotiation::die(Phase1Outcome outcome) {
    if (m_state == State::dead)
        return;
    m_state = State::dead;
    m_loginFailed |= outcome.result == Phase1Result::passwordRefused;
    m_phase1->finish();
    m_lifetime.cancel();
    m_pause.cancel();
    m_keepAlive.cancel();
    m_around.family.hasDied();
    if (m_sa.path.overTcp)
        m_around.transport.closeTcp();
    if (const auto attempt = std::exchange(m_attempt, std::nullopt)) {
        outcome.attempt = *attempt;
        m_around.owner.phase1Ended(outcome);
    }
    for (const IpsecSelector& selector : std::exchange(m_pending, {}))
        m_around.owner.sasAgreed(selector, false);
    for (const auto& conversation : m_conversations) {
        conversation->finish();
        conversation->conclude(false);
    }
}

void Negotiation::tell(Payload payload) {
    m_around.transport.send(m_sa.path, informationalMessage(m_sa, {std::move(payload)}));
}

void Negotiation::startVovoraKeepAlives(const IpsecSaPair& pair) {
    const IkeCfgRecord record = m_sa.configuration.value_or(IkeCfgRecord{});
    if (pair.encapsulation == IpsecEncapsulation::udp) {
        IkePath path = m_sa.path;
        path.localPort = pair.localPort;
        path.remotePort = pair.remotePort;
        m_around.natKeepAlive.start(path, record.natKeepAlive);
    }
    if (m_sa.configuration)
        keepAwake(record.keepAlive);
}

// Only after so long without another message.
void Negotiation::keepAwake(std::chrono::seconds interval) {
    auto idle = m_around.family.sinceLastSent();
    if (idle >= interval) {
        m_around.transport.send(m_sa.path, vovoraKeepAlive(m_sa));
        idle = 0s;
    }
    m_keepAlive.start(interval - idle, [this, interval] { keepAwake(interval); });
}
