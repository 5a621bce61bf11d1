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
#include "platform/octets/hexDigits.h"

namespace {

using Progress = ExchangeResult::Progress;

constexpr std::chrono::seconds MAX_LIFETIME{21474836};
constexpr int REAUTHENTICATION_PERCENT = 80;  // of the lifetime
constexpr auto LINGER_TIME = 30s;
constexpr auto DELAY_AFTER_LAST_MESSAGE = 50ms;  // some gateways drop a message that follows it at once
constexpr auto XAUTH_TIMEOUT = 2min;             // for the gateway's request, and for its status after the reply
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

const char* nameOf(IkeSession::State state) {
    switch (state) {
        case IkeSession::State::connecting:
            return "connecting";
        case IkeSession::State::established:
            return "established";
        case IkeSession::State::expiring:
            return "expiring";
        case IkeSession::State::closed:
            return "closed";
    }
    return "";
}

IkeSession::IkeSession(const IkeSessionContext& context, IsakmpSa sa)
    : m_context(context),
      m_sa(std::move(sa)),
      m_state(LMM_VPN_ID, "IKE session " + hexDigits(m_sa.secrets.initiatorCookie), State::connecting),
      m_lifetimeTimer(context.scheduler),
      m_stepTimer(context.scheduler),
      m_keepAliveTimer(context.scheduler) {
    const auto type = static_cast<ExchangeType>(m_sa.tunnel.mode);
    m_phase1 =
        std::make_unique<ExchangeRunner>(m_sa, type, 0, phase1Exchange(m_sa), context.scheduler, context.transport);
    m_phase1->onResponseTimeout([this] {
        if (isPeerUnauthenticated())
            return close({});
        vpnSetLastError(VpnError::noPhase1Response, "IKMPD");
        vpnError("IKE Phase1 no response");
        close({});
    });
}

void IkeSession::start() {
    vpnInformation("Phase1 negotiation started with %s", SocketAddress::ofIPv4(m_sa.path.gateway).text().c_str());
    if (!m_phase1->start())
        close({});
}

void IkeSession::handle(const IkePath& path, const IsakmpEnvelope& message, OctetView raw) {
    switch (message.header.exchange) {
        case ExchangeType::mainMode:
        case ExchangeType::aggressive:
            handlePhase1(path, message, raw);
            break;
        case ExchangeType::informational:
            handleInformational(path, message, raw);
            break;
        case ExchangeType::transaction:
        case ExchangeType::quickMode:
            handleProtected(path, message, raw);
            break;
    }
    expireIfDue();
}

// Until phase 1 is complete, messages can only be matched by their cookies, and may arrive on a new path. Restores
// cookie and path if the exchange ignores the message.
void IkeSession::handlePhase1(const IkePath& path, const IsakmpEnvelope& message, OctetView raw) {
    if (message.header.exchange != m_phase1->type())
        return;
    const Cookie previousCookie = m_sa.secrets.responderCookie;
    const IkePath previousPath = m_sa.path;
    if (m_state == State::connecting) {
        if (previousCookie == NO_COOKIE)
            m_sa.secrets.responderCookie = message.header.responderCookie;
        m_sa.path = path;
    }
    auto result = m_phase1->handle(message, raw);
    if (!result || result->progress == Progress::ignored) {
        m_sa.secrets.responderCookie = previousCookie;
        m_sa.path = previousPath;
    }
    if (result)
        handleResult(*m_phase1, *result);
}

void IkeSession::handleProtected(const IkePath& path, const IsakmpEnvelope& message, OctetView raw) {
    if (!m_sa.keys || m_state == State::connecting || !message.header.encrypted)
        return;
    ExchangeRunner* runner = m_exchanges.find(message.header.exchange, message.header.messageId);
    const bool isNew = !runner;
    if (isNew) {
        if (m_exchanges.isUsedId(message.header.messageId))
            return;
        const uint32_t id = message.header.messageId;
        std::unique_ptr<IkeExchange> exchange;
        if (message.header.exchange == ExchangeType::transaction)
            exchange = std::make_unique<GatewayTransaction>(m_sa, id);
        else
            exchange = std::make_unique<QuickMode>(m_sa, id, m_context.sas);
        runner = &startExchange(message.header.exchange, id, std::move(exchange));
    }
    auto result = runner->handle(message, raw);
    const bool isAccepted = result && result->progress != Progress::ignored;
    if (isAccepted)
        m_sa.path = path;
    // Vovora's gateways log a phone out if it does not send notifications about their malformed messages.
    if (result && (!isNew || isAccepted || m_sa.quirks().isVovora))
        handleResult(*runner, *result);
    if (isNew && !isAccepted)
        m_exchanges.remove(*runner);
}

ExchangeRunner& IkeSession::startExchange(ExchangeType type, uint32_t messageId,
                                          std::unique_ptr<IkeExchange> exchange) {
    ExchangeRunner& runner = m_exchanges.add(std::make_unique<ExchangeRunner>(
        m_sa, type, messageId, std::move(exchange), m_context.scheduler, m_context.transport));
    runner.onResponseTimeout([this, &runner] { handleResponseTimeout(runner); });
    return runner;
}

void IkeSession::handleResponseTimeout(ExchangeRunner& runner) {
    const QuickMode* const quickMode = ownQuickMode(runner);
    if (!quickMode)
        return fail(runner);
    vpnSetLastError(VpnError::noPhase2Response, "IKMPD");
    vpnError("IKE Phase2 No Response");
    if (!hasHadTrafficSas()) {
        fail(runner);
        if (m_exchanges.areAllFinished())
            close({});
    } else if (hasGatewayLostSession(*quickMode->selector())) {
        closeQuietly(NotifyGateway::no);
        m_context.sessions.reauthenticate(*this);
    } else {
        m_exchanges.remove(runner);
    }
}

// Some gateways do not respond to a quick mode for traffic that they do not accept, although they still have the
// session. So the gateway has lost it only if this traffic had SAs before, or if no SA is left.
bool IkeSession::hasGatewayLostSession(const IpsecSelector& unanswered) const {
    return std::ranges::find(m_selectorsWithSas, unanswered) != m_selectorsWithSas.end() ||
           !m_context.sas.hasSas(m_sa.path.gateway);
}

// INITIAL_CONTACT deletes all older SAs. It may arrive in the same message as a new SA, so notifications are handled
// before the SA is installed. In phase 1 they are handled last, since they are not authenticated before it is complete.
void IkeSession::handleResult(ExchangeRunner& runner, const ExchangeResult& result) {
    const bool isPhase1 = &runner == m_phase1.get();
    if (result.errorNotify)
        sendErrorNotify(runner, *result.errorNotify);
    if (!isPhase1)
        handleNotifications(result.notifications);
    if (m_state == State::closed || result.progress == Progress::ignored)
        return;
    if (result.progress == Progress::continues)
        continueExchange(runner, result);
    else if (result.progress == Progress::failed && isPhase1)
        close({.result = result.reason, .gatewayChain = m_sa.gatewayChain});
    else if (result.progress == Progress::failed)
        fail(runner);
    else if (result.sas)
        install(runner, result, 1);
    else
        finish(runner, result);
    if (isPhase1)
        handleNotifications(result.notifications);
}

void IkeSession::sendErrorNotify(const ExchangeRunner& runner, const NotifyPayload& errorNotify) {
    if (m_sa.quirks().isVovora && runner.type() == ExchangeType::quickMode) {
        vpnInformation("Response to Vovora keepalive");
        sendInformational(NotifyPayload{.protocol = 0, .type = errorNotify.type, .spi = Octets(4)});
        return;
    }
    if (!isPeerUnauthenticated())
        vpnSetLastError(VpnError::gatewayWasNotified, "NOTIFY", errorNotify.type);
    sendInformational(errorNotify);
}

void IkeSession::continueExchange(ExchangeRunner& runner, const ExchangeResult& result) {
    if (!result.reply.empty())
        runner.send(result.reply, ExchangeRunner::Expects::reply, result.inClear);
    if (!result.xauthRequest)
        return;
    m_exchanges.removeEarlierTransactions(runner);
    if (!m_isReady)
        m_stepTimer.start(USER_TIMEOUT, [this] { close({}); });
    XauthRequest request = *result.xauthRequest;
    request.isFirst = !std::exchange(m_hadXauthRequest, true);
    m_context.listener.credentialsRequested(request);
}

void IkeSession::install(ExchangeRunner& runner, const ExchangeResult& result, int tries) {
    for (const auto* direction : {&result.sas->outbound, &result.sas->inbound})
        for (const IpsecSa& sa : *direction)
            m_context.recentSpis.add(sa.spi);
    IpsecSaPair pair = *result.sas;
    const bool isFirst = std::ranges::find(m_selectorsWithSas, pair.selector) == m_selectorsWithSas.end();
    const bool isInDoubt = std::ranges::find(m_selectorsInDoubt, pair.selector) != m_selectorsInDoubt.end();
    pair.isStandby = pair.isStandby && !isFirst && !isInDoubt;  // the gateway must still have the old SAs
    if (m_context.sas.install(pair)) {
        if (isFirst)
            m_selectorsWithSas.push_back(pair.selector);
        std::erase(m_selectorsInDoubt, pair.selector);
        if (m_sa.quirks().isVovora)
            startVovoraKeepAlives(*result.sas);
        finish(runner, result);
        return;
    }
    vpnWarning("Failed to add IPsec SA!!, Retryng");
    if (tries == MAX_INSTALLS)
        fail(runner);
    else
        runner.runAfter(INSTALL_RETRY_INTERVAL, [this, &runner, result, tries] { install(runner, result, tries + 1); });
}

void IkeSession::finish(ExchangeRunner& runner, const ExchangeResult& result) {
    if (!result.reply.empty())
        runner.send(result.reply, ExchangeRunner::Expects::nothing);
    runner.finish();
    if (&runner == m_phase1.get()) {
        finishPhase1();
        return;
    }
    runner.runAfter(LINGER_TIME, [this, &runner] { m_exchanges.remove(runner); });
    runner.reportOutcome(true);
    if (!result.xauthPassed)
        return;
    m_exchanges.removeEarlierTransactions(runner);
    if (*result.xauthPassed)
        becomeReady();
    else
        close({.result = Phase1Result::passwordRefused});
}

void IkeSession::fail(ExchangeRunner& runner) {
    if (ownQuickMode(runner))
        m_firstProposal += proposalsFrom(m_firstProposal, m_sa.tunnel.phase2).size();
    runner.reportOutcome(false);
    m_exchanges.remove(runner);
}

void IkeSession::finishPhase1() {
    m_state = State::established;
    m_establishedSince = m_context.scheduler.now();
    startLifetime();
    if (m_sa.nat.phoneIsBehind)
        m_context.natKeepAlive.start(m_sa.path, NAT_KEEP_ALIVE);
    const bool xauthFollows = m_sa.tunnel.xauthFollows && m_sa.role == IkeRole::initiator;
    if (xauthFollows || usesXauth(m_sa.tunnel.authentication))
        m_stepTimer.start(XAUTH_TIMEOUT, [this] { close({}); });
    else if (m_sa.role == IkeRole::initiator && m_sa.tunnel.mode == IkeMode::aggressive)
        m_stepTimer.start(DELAY_AFTER_LAST_MESSAGE, [this] { becomeReady(); });
    else
        becomeReady();
}

void IkeSession::startLifetime() {
    const auto lifetime = std::min(std::chrono::seconds(m_sa.agreed->lifetime.seconds), MAX_LIFETIME);
    if (lifetime == 0s)
        return;
    m_expiry = m_context.scheduler.now() + lifetime;
    m_lifetimeTimer.start(lifetime * REAUTHENTICATION_PERCENT / 100, [this] { handOver(); });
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
    if (mustRequestAddress() && !selectors.empty()) {
        m_hasRequestedAddress = true;
        m_stepTimer.start(ADDRESS_TIMEOUT, [this] { becomeReady(); });
        requestConfiguration(selectors.front().local.address);
        return;
    }
    m_isReady = true;
    if (const auto attempt = std::exchange(m_attempt, std::nullopt))
        m_context.listener.phase1Ended({*attempt, Phase1Result::done, m_sa.gatewayChain});
    for (const IpsecSelector& selector : std::exchange(m_pendingSelectors, {}))
        startQuickMode(selector);
}

// Gateways refuse SAs for an address that they have not assigned under the same phase 1 SA. While the listener waits
// for this session (m_attempt), the listener requests the address itself.
bool IkeSession::mustRequestAddress() const {
    const bool hasOne = m_sa.configuration && m_sa.configuration->address != 0;
    return m_sa.tunnel.requestsAddress && !m_attempt && !hasOne && !m_hasRequestedAddress;
}

void IkeSession::acquire(const IpsecSelector& selector) {
    if (isReady())
        startQuickMode(selector);
    else if (std::ranges::find(m_pendingSelectors, selector) == m_pendingSelectors.end())
        m_pendingSelectors.push_back(selector);
}

void IkeSession::startQuickMode(const IpsecSelector& selector) {
    if (m_sa.quirks().isVovora) {
        vpnInformation("Ignoring QM start request from IPsec stack because peer is Vovora gateway!!!");
        m_context.listener.phase2Ended(selector, false);
        return;
    }
    for (const auto& one : m_exchanges) {
        const QuickMode* const running = ownQuickMode(*one);
        if (running && running->selector() == selector)
            return;
    }
    const uint32_t id = randomNumber();
    ExchangeRunner& runner = startExchange(
        ExchangeType::quickMode, id, std::make_unique<QuickMode>(m_sa, id, m_context.sas, selector, m_firstProposal));
    runner.onOutcome([this, selector](bool worked) { m_context.listener.phase2Ended(selector, worked); });
    if (!runner.start())
        fail(runner);
}

void IkeSession::requestConfiguration(uint32_t address) {
    const uint32_t id = randomNumber();
    ExchangeRunner& runner =
        startExchange(ExchangeType::transaction, id, std::make_unique<ConfigurationRequest>(m_sa, id, address));
    runner.onOutcome([this](bool worked) {
        m_context.listener.configurationReceived(worked ? m_sa.configuration : std::nullopt);
        becomeReady();
    });
    if (!runner.start())
        fail(runner);
}

bool IkeSession::sendXauthReply(const XauthRequest& request) {
    ExchangeRunner* runner = m_exchanges.find(ExchangeType::transaction, request.messageId);
    const auto* transaction = runner ? dynamic_cast<GatewayTransaction*>(&runner->exchange()) : nullptr;
    if (!transaction || m_state != State::established)
        return false;
    if (!m_isReady)
        m_stepTimer.start(XAUTH_TIMEOUT, [this] { close({}); });
    // The gateway responds to name and password with its status, but not to an XAUTH_STATUS from the phone.
    const bool isRefusal = std::ranges::find(request.reply, XAUTH_STATUS, &IkeAttribute::type) != request.reply.end();
    m_hasLoginFailed |= isRefusal && !m_isReady;
    runner->send(transaction->xauthReply(request),
                 isRefusal ? ExchangeRunner::Expects::nothing : ExchangeRunner::Expects::reply);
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

// If the NAT has mapped the phone to another port or address, these messages show the gateway the new path. If the
// gateway does not respond to them, it has lost phase 1. If an earlier quick mode is still without a response, a new
// session follows immediately.
void IkeSession::renew() {
    const bool hasAsked = awaitsSas();
    m_selectorsInDoubt = m_selectorsWithSas;
    if (!hasAsked)
        for (const IpsecSelector& selector : m_selectorsWithSas)
            startQuickMode(selector);
    if (hasAsked || !awaitsSas())
        handOver();
}

const QuickMode* IkeSession::ownQuickMode(const ExchangeRunner& runner) {
    return runner.hasOutcomeHandler() ? dynamic_cast<const QuickMode*>(&runner.exchange()) : nullptr;
}

bool IkeSession::awaitsSas() const {
    return std::ranges::any_of(m_exchanges, [](const auto& one) { return ownQuickMode(*one) != nullptr; });
}

void IkeSession::handOver() {
    m_context.sessions.reauthenticate(*this);
    closeOnceReplaced();
}

// The session stays until the new one has IPsec SAs: many gateways delete them together with their phase 1 SA.
void IkeSession::closeOnceReplaced() {
    m_lifetimeTimer.start(LINGER_TIME, [this] {
        const bool hasExpired = m_state == State::expiring;
        if (m_context.sessions.hasSuccessor(*this) || (hasExpired && !m_context.sas.hasSas(m_sa.path.gateway))) {
            sendInformational(DeletePayload{.spis = {cookiesOf(m_sa)}});
            close({});
        } else if (!hasExpired && m_expiry && m_context.scheduler.now() >= *m_expiry) {
            expire();
        } else {
            closeOnceReplaced();
        }
    });
}

bool IkeSession::hasLasted() const {
    constexpr auto MAX_REFUSAL = 10s;
    return m_establishedSince && m_context.scheduler.now() - *m_establishedSince > MAX_REFUSAL;
}

void IkeSession::closeQuietly(NotifyGateway notify) {
    if (m_state == State::established && notify == NotifyGateway::yes)
        sendInformational(DeletePayload{.spis = {cookiesOf(m_sa)}});
    m_attempt.reset();
    m_pendingSelectors.clear();
    for (const auto& runner : m_exchanges)
        runner->onOutcome(nullptr);
    close({});
}

void IkeSession::close(Phase1Outcome outcome) {
    if (m_state == State::closed)
        return;
    if (isPeerUnauthenticated())
        m_state.setUntraced(State::closed);  // otherwise an attacker could flood the trace with half-open sessions
    else
        m_state = State::closed;
    m_hasLoginFailed |= outcome.result == Phase1Result::passwordRefused;
    m_phase1->finish();
    m_lifetimeTimer.cancel();
    m_stepTimer.cancel();
    m_keepAliveTimer.cancel();
    m_context.sessions.onClosed();
    if (m_sa.path.overTcp)
        m_context.transport.closeTcp();
    if (const auto attempt = std::exchange(m_attempt, std::nullopt)) {
        outcome.attempt = *attempt;
        m_context.listener.phase1Ended(outcome);
    }
    for (const IpsecSelector& selector : std::exchange(m_pendingSelectors, {}))
        m_context.listener.phase2Ended(selector, false);
    for (const auto& runner : m_exchanges) {
        runner->finish();
        runner->reportOutcome(false);
    }
}

void IkeSession::sendInformational(Payload payload) {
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

// Sends a keep-alive whenever no other message has been sent for this time.
void IkeSession::sendKeepAliveWhenIdle(std::chrono::seconds interval) {
    auto idle = m_context.sessions.sinceLastSent();
    if (idle >= interval) {
        m_context.transport.send(m_sa.path, vovoraKeepAlive(m_sa));
        idle = 0s;
    }
    m_keepAliveTimer.start(interval - idle, [this, interval] { sendKeepAliveWhenIdle(interval); });
}
