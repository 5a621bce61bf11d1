#include "manager/vpn/ike/engine/ikeEngine.h"

#include <algorithm>
#include <ranges>

#include "manager/vpn/ike/engine/badMessageLog.h"
#include "manager/vpn/ike/engine/ikeTrace.h"
#include "manager/vpn/ike/exchanges/notifications.h"
#include "manager/vpn/ike/message/notifyType.h"
#include "manager/vpn/log/vpnLog.h"
#include "platform/network/socketAddress.h"

namespace {

using State = IkeSession::State;

constexpr std::ptrdiff_t MAX_HALF_OPEN_SESSIONS = 300;
constexpr uint32_t MAX_DH_PER_SECOND = 40;  // as the responder

std::string gatewayText(const IkePath& path) {
    return SocketAddress::ofIPv4(path.gateway).text();
}

Cookie newCookie() {
    return OctetReader(randomOctets(std::tuple_size_v<Cookie>)).array<std::tuple_size_v<Cookie>>();
}

}  // namespace

IkeEngine::IkeEngine(Scheduler& scheduler, IkeTransport& transport, IpsecSas& sas, IkeListener& listener,
                     uint32_t localAddress)
    : m_scheduler(scheduler),
      m_transport(transport),
      m_localAddress(localAddress),
      m_recentSpis(scheduler),
      m_natKeepAlive(scheduler, transport, sas,
                     [this](const IkePath& path) -> std::optional<Scheduler::Clock::duration> {
                         const IkeSession* const session = currentSession();
                         if (!session || session->sa().path != path || !m_lastSent)
                             return std::nullopt;
                         return m_scheduler.now() - *m_lastSent;
                     }),
      m_context{scheduler, *this, sas, listener, *this, m_recentSpis, m_natKeepAlive},
      m_removalTimer(scheduler),
      m_dhLimiter(MAX_DH_PER_SECOND, 1, scheduler.now()) {}

IkeEngine::~IkeEngine() = default;

// Ignores messages on other paths, since they do not refresh the NAT's mapping for the tunnel.
void IkeEngine::send(const IkePath& path, OctetView message) {
    if (const IkeSession* const session = currentSession(); session && session->sa().path == path)
        m_lastSent = m_scheduler.now();
    m_transport.send(path, message);
}

// --- Messages ---

void IkeEngine::handleMessage(const IkePath& path, OctetView message) {
    const bool isFromGateway = m_tunnel && path.gateway == m_tunnel->gateway;
    const auto envelope = readEnvelope(message);
    if (!envelope) {
        if (isFromGateway && message.size() > 1)  // a single octet is a NAT keep-alive
            traceUndecodable(message);
        return;
    }
    if (!isFromGateway) {
        badMessageLog().warn("Could not find TEP %s in vpn tables, discarding", gatewayText(path).c_str());
        return;
    }
    const OctetView raw = message.first(ISAKMP_HEADER_OCTETS + envelope->body.size());
    if (IkeSession* const session = find(envelope->header)) {
        const bool isFirstMessage = envelope->header.responderCookie == NO_COOKIE;
        if (isFirstMessage || !session->isPeerUnauthenticated() || admitDhExchange())
            session->handle(path, *envelope, raw);
    } else if (envelope->header.responderCookie == NO_COOKIE) {
        acceptPhase1(path, *envelope, raw);
    } else {
        refuseUnknownSa(path, *envelope, raw);
    }
}

IkeSession* IkeEngine::find(const IsakmpHeader& header) const {
    for (const auto& session : m_sessions) {
        const Phase1Secrets& cookies = session->sa().secrets;
        const bool isSame = header.responderCookie == NO_COOKIE || cookies.responderCookie == NO_COOKIE ||
                            cookies.responderCookie == header.responderCookie;
        if (session->state() != State::closed && cookies.initiatorCookie == header.initiatorCookie && isSame)
            return session.get();
    }
    return nullptr;
}

void IkeEngine::acceptPhase1(const IkePath& path, const IsakmpEnvelope& message, OctetView raw) {
    const bool isPhase1 =
        message.header.exchange == ExchangeType::mainMode || message.header.exchange == ExchangeType::aggressive;
    if (!isPhase1 || message.header.messageId != 0 || message.header.encrypted) {
        refuseUnknownSa(path, message, raw);
        return;
    }
    if (!admitPhase1(message.header.exchange))
        return;
    limitHalfOpenSessions();
    IsakmpSa sa{.tunnel = *m_tunnel, .role = IkeRole::responder, .path = path};
    sa.tunnel.mode = static_cast<IkeMode>(message.header.exchange);
    sa.secrets.initiatorCookie = message.header.initiatorCookie;
    sa.secrets.responderCookie = newCookie();
    addSession(std::move(sa)).handle(path, message, raw);
}

// In aggressive mode the phone's first message contains HASH_R, which allows an offline attack on the pre-shared key.
// It also needs a Diffie-Hellman exchange.
bool IkeEngine::admitPhase1(ExchangeType exchange) {
    if (exchange != ExchangeType::aggressive)
        return true;
    if (m_tunnel->mode == IkeMode::aggressive)
        return admitDhExchange();
    badMessageLog().warn("Refused a call in aggressive mode");
    return false;
}

bool IkeEngine::admitDhExchange() {
    if (m_dhLimiter.allow(m_scheduler.now()) == RateLimiterElementLeakyBucket::ACCEPTED)
        return true;
    badMessageLog().warn("Too many SAs waiting for CRYPTO_ACTIVE!");
    return false;
}

// Closes the oldest one: the gateway would have responded by now.
void IkeEngine::limitHalfOpenSessions() {
    const auto isHalfOpen = [](const auto& one) { return one->isHalfOpen(); };
    if (std::ranges::count_if(m_sessions, isHalfOpen) < MAX_HALF_OPEN_SESSIONS)
        return;
    const auto oldest = std::ranges::find_if(m_sessions | std::views::reverse, isHalfOpen);
    (*oldest)->close({});
}

void IkeEngine::refuseUnknownSa(const IkePath& path, const IsakmpEnvelope& message, OctetView raw) {
    if (message.header.exchange == ExchangeType::informational || message.header.exchange == ExchangeType::transaction)
        return;
    badMessageLog().warn("Pkt from %s Header invalid (no SA, msg = %u, exch=%d)", gatewayText(path).c_str(),
                         message.header.messageId, static_cast<int>(message.header.exchange));
    IsakmpSa unknown{.path = path};
    unknown.secrets.initiatorCookie = message.header.initiatorCookie;
    unknown.secrets.responderCookie = message.header.responderCookie;
    send(path,
         informationalMessage(unknown, {NotifyPayload{.type = INVALID_COOKIE, .data = {raw.begin(), raw.end()}}}));
}

// --- The requests of ike.h ---

IkeSession& IkeEngine::addSession(IsakmpSa sa) {
    sa.natOffers = m_transport.natOffers();
    sa.initialContactDue = !m_context.sas.hasSas(sa.path.gateway);
    m_sessions.push_front(std::make_unique<IkeSession>(m_context, std::move(sa)));
    return *m_sessions.front();
}

void IkeEngine::setTunnel(const IkeTunnel& tunnel) {
    if (!m_tunnel || m_tunnel->gateway != tunnel.gateway)
        m_hasFoundNat = false;
    m_tunnel = tunnel;
}

IkeSession& IkeEngine::addInitiatorSession() {
    IsakmpSa sa{.tunnel = *m_tunnel,
                .path = {.localAddress = m_localAddress,
                         .localPort = m_hasFoundNat ? NAT_PORT : m_transport.portWithoutNat(),
                         .gateway = m_tunnel->gateway,
                         .remotePort = m_hasFoundNat ? NAT_PORT : IKE_PORT,
                         .overTcp = m_options.overTcp}};
    sa.secrets.initiatorCookie = newCookie();
    return addSession(std::move(sa));
}

void IkeEngine::startXauth(uint32_t attempt, const IkeTunnel& tunnel, const Phase1Options& options) {
    if (const IkeSession* const ready = currentSession();
        ready && ready->isReady() && tunnel.gateway == m_tunnel->gateway) {
        m_context.listener.phase1Ended({attempt, Phase1Result::done, ready->sa().gatewayChain});
        return;
    }
    for (const auto& session : m_sessions)
        session->close({});
    setTunnel(tunnel);
    m_options = options;
    IkeSession& session = addInitiatorSession();
    session.setAttempt(attempt);
    start(session);
}

void IkeEngine::start(IkeSession& session) {
    if (!m_options.overTcp) {
        session.start();
        return;
    }
    vpnInformation("Establishing TCP connection with %s for IKE Phase1 Exchange",
                   gatewayText(session.sa().path).c_str());
    openTcp(m_tunnel->gateway, [this](bool isOpen) {
        for (const auto& one : m_sessions) {
            if (one->state() != State::connecting || !one->sa().path.overTcp)
                continue;
            if (isOpen)
                one->start();
            else
                one->close({});
        }
    });
}

void IkeEngine::sendXauthReply(const XauthRequest& request) {
    for (const auto& session : m_sessions)
        if (session->sendXauthReply(request))
            return;
    vpnWarning("no transaction entry exist, failed to send Xauth reply");
}

void IkeEngine::requestConfiguration(uint32_t address) {
    IkeSession* const session = currentSession();
    if (session && session->isReady()) {
        session->requestConfiguration(address);
        return;
    }
    vpnWarning("no SA exist, failed to start dhcp cfg download");
    m_context.listener.configurationReceived(std::nullopt);
}

void IkeEngine::acquire(const IpsecSelector& selector) {
    if (IkeSession* const session = currentSession())
        session->acquire(selector);
    else
        acquireByNewSession({selector});
}

void IkeEngine::renew() {
    IkeSession* const session = currentSession();
    if (!session)
        acquireAll();
    else if (session->isReady())
        session->renew();
}

void IkeEngine::acquireAll() {
    if (m_tunnel)
        acquireByNewSession(m_context.sas.selectors(m_tunnel->gateway));
}

// Fails before m_nextLogin, because the new session logs the user in again automatically.
void IkeEngine::acquireByNewSession(const std::vector<IpsecSelector>& selectors) {
    if (selectors.empty())
        return;
    if (!m_tunnel || m_scheduler.now() < m_nextLogin) {
        for (const IpsecSelector& selector : selectors)
            m_context.listener.phase2Ended(selector, false);
        return;
    }
    IkeSession& session = addInitiatorSession();
    for (const IpsecSelector& selector : selectors)
        session.acquire(selector);
    start(session);
}

void IkeEngine::sendDeletes(const std::vector<IpsecSa>& inbound) {
    if (IkeSession* const session = currentSession())
        session->sendDeletes(inbound);
}

void IkeEngine::closeSessions(NotifyGateway notify) {
    for (const auto& session : m_sessions)
        session->closeQuietly(notify);
}

IkeStatus IkeEngine::status() const {
    const IkeSession* const session = currentSession();
    if (!session || session->state() != State::established)
        return {.nextLogin = m_nextLogin};
    const AgreedPhase1& agreed = *session->sa().agreed;
    return {session->sa().configuration, Phase1Info{agreed.proposal, session->sa().tunnel.group}, session->expiry(),
            m_nextLogin};
}

IkeSession* IkeEngine::currentSession() const {
    const auto firstThat = [&](auto condition) -> IkeSession* {
        const auto found = std::ranges::find_if(m_sessions, condition);
        return found == m_sessions.end() ? nullptr : found->get();
    };
    if (IkeSession* const ready = firstThat([](const auto& one) { return one->isReady(); }))
        return ready;
    return firstThat([](const auto& one) { return one->isUsable(); });
}

// --- IkeSessions ---

void IkeEngine::closeAllBut(const IkeSession& newest) {
    for (const auto& session : m_sessions)
        if (session.get() != &newest)
            session->close({});
}

// A gateway that deletes a new session immediately refuses the phone. If it deletes a session later, it only wants a
// new one. But if the listener is still waiting for the deleted session, for example because the user is slow to type
// the password, the attempt has failed.
void IkeEngine::closeDeleted(OctetView cookies) {
    for (const auto& session : m_sessions) {
        if (!std::ranges::equal(cookiesOf(session->sa()), cookies))
            continue;
        if (!session->hasLasted() || session->isAwaited()) {
            session->close({});
            continue;
        }
        session->closeQuietly(NotifyGateway::no);
        reauthenticate(*session);
    }
}

void IkeEngine::reauthenticate(const IkeSession& old) {
    if (hasNewer(old, [](const IkeSession& one) { return one.isUsable(); }))
        return;
    if (old.state() == State::closed)  // then the gateway has lost the earlier sessions, too
        for (const auto& session : m_sessions)
            if (!session->isPeerUnauthenticated())
                session->closeQuietly(NotifyGateway::no);
    acquireAll();
}

bool IkeEngine::hasSuccessor(const IkeSession& old) const {
    return hasNewer(old, [](const IkeSession& one) { return one.isReady() && one.hasHadTrafficSas(); });
}

bool IkeEngine::hasNewer(const IkeSession& old, bool (*condition)(const IkeSession&)) const {
    const auto isOld = [&](const auto& one) { return one.get() == &old; };
    return std::any_of(m_sessions.begin(), std::ranges::find_if(m_sessions, isOld),
                       [&](const auto& one) { return condition(*one); });
}

Scheduler::Clock::duration IkeEngine::sinceLastSent() const {
    return m_lastSent ? m_scheduler.now() - *m_lastSent : Scheduler::Clock::duration::max();
}

void IkeEngine::onClosed() {
    m_hasFoundNat |= std::ranges::any_of(m_sessions, [](const auto& one) {
        const IsakmpSa& sa = one->sa();  // as the responder, the phone could be misled by a spoofed message
        return sa.role == IkeRole::initiator && sa.nat.isPresent() && sa.nat.canMoveToPort4500;
    });
    if (std::ranges::any_of(m_sessions,
                            [](const auto& one) { return one->state() == State::closed && one->hasLoginFailed(); }))
        m_nextLogin = m_scheduler.now() + LOGIN_INTERVAL;
    m_removalTimer.start(
        0s, [this] { std::erase_if(m_sessions, [](const auto& one) { return one->state() == State::closed; }); });
}
