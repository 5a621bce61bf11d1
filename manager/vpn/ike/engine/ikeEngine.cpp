#include "manager/vpn/ike/engine/ikeEngine.h"

#include <algorithm>
#include <ranges>

#include "manager/vpn/ike/engine/badMessages.h"
#include "manager/vpn/ike/exchanges/notifications.h"
#include "manager/vpn/ike/message/notifyType.h"
#include "manager/vpn/log/vpnLog.h"
#include "platform/network/socketAddress.h"

namespace {

using State = Negotiation::State;

constexpr std::ptrdiff_t MOST_CALLERS = 300;      // that have not answered yet
constexpr uint32_t MOST_KEYS_FOR_STRANGERS = 40;  // in a second

std::string nameOf(const IkePath& path) {
    return SocketAddress::ofIPv4(path.gateway).text();
}

Cookie newCookie() {
    return OctetReader(randomOctets(std::tuple_size_v<Cookie>)).array<std::tuple_size_v<Cookie>>();
}

}  // namespace

IkeEngine::IkeEngine(Agenda& agenda, IkeTransport& transport, IpsecSas& sas, IkeOwner& owner, uint32_t localAddress)
    : m_agenda(agenda),
      m_transport(transport),
      m_localAddress(localAddress),
      m_recentSpis(agenda),
      m_natKeepAlive(agenda, *this, sas,
                     [this](const IkePath& path) -> std::optional<Agenda::Clock::duration> {
                         const Negotiation* const negotiation = current();
                         if (!negotiation || negotiation->sa().path != path || !m_lastSent)
                             return std::nullopt;
                         return m_agenda.now() - *m_lastSent;
                     }),
      m_around{agenda, *this, sas, owner, *this, m_recentSpis, m_natKeepAlive},
      m_reaper(agenda),
      m_keysForStrangers(MOST_KEYS_FOR_STRANGERS, 1, agenda.now()) {}

IkeEngine::~IkeEngine() = default;

// What strangers are told keeps no way through a NAT open.
void IkeEngine::send(const IkePath& path, OctetView message) {
    if (const Negotiation* const negotiation = current(); negotiation && negotiation->sa().path == path)
        m_lastSent = m_agenda.now();
    m_transport.send(path, message);
}

// --- Messages ---

void IkeEngine::received(const IkePath& path, OctetView message) {
    const auto envelope = readEnvelope(message);
    if (!envelope)
        return;
    if (!m_tunnel || path.gateway != m_tunnel->gateway) {
        badMessages().warn("Could not find TEP %s in vpn tables, discarding", nameOf(path).c_str());
        return;
    }
    const OctetView whole = message.first(ISAKMP_HEADER_OCTETS + envelope->body.size());
    if (Negotiation* const negotiation = find(envelope->header)) {
        const bool isDouble = envelope->header.responderCookie == NO_COOKIE;
        if (isDouble || !negotiation->mayBeStranger() || mayCompute())
            negotiation->take(path, *envelope, whole);
    } else if (envelope->header.responderCookie == NO_COOKIE) {
        answerCall(path, *envelope, whole);
    } else {
        refuseStranger(path, *envelope, whole);
    }
}

Negotiation* IkeEngine::find(const IsakmpHeader& header) const {
    for (const auto& negotiation : m_negotiations) {
        const Phase1Secrets& cookies = negotiation->sa().secrets;
        const bool isSame = header.responderCookie == NO_COOKIE || cookies.responderCookie == NO_COOKIE ||
                            cookies.responderCookie == header.responderCookie;
        if (negotiation->state() != State::dead && cookies.initiatorCookie == header.initiatorCookie && isSame)
            return negotiation.get();
    }
    return nullptr;
}

void IkeEngine::answerCall(const IkePath& path, const IsakmpEnvelope& message, OctetView whole) {
    const bool isCall =
        message.header.exchange == ExchangeType::mainMode || message.header.exchange == ExchangeType::aggressive;
    if (!isCall || message.header.messageId != 0 || message.header.encrypted) {
        refuseStranger(path, message, whole);
        return;
    }
    if (!mayBeCalledBy(message.header.exchange))
        return;
    makeRoomForCaller();
    IsakmpSa sa{.tunnel = *m_tunnel, .role = IkeRole::responder, .path = path};
    sa.tunnel.mode = static_cast<IkeMode>(message.header.exchange);
    sa.secrets.initiatorCookie = message.header.initiatorCookie;
    sa.secrets.responderCookie = newCookie();
    create(std::move(sa)).take(path, message, whole);
}

// In aggressive mode the first answer proves the phone's secret to whoever calls, and costs a key.
bool IkeEngine::mayBeCalledBy(ExchangeType exchange) {
    if (exchange != ExchangeType::aggressive)
        return true;
    if (m_tunnel->mode == IkeMode::aggressive)
        return mayCompute();
    badMessages().warn("Refused a call in aggressive mode");
    return false;
}

bool IkeEngine::mayCompute() {
    if (m_keysForStrangers.allow(m_agenda.now()) == RateLimiterElementLeakyBucket::ACCEPTED)
        return true;
    badMessages().warn("Too many SAs waiting for CRYPTO_ACTIVE!");
    return false;
}

// The oldest goes: by then the gateway would have answered.
void IkeEngine::makeRoomForCaller() {
    const auto hasNoAnswer = [](const auto& one) { return one->hasNoAnswer(); };
    if (std::ranges::count_if(m_negotiations, hasNoAnswer) < MOST_CALLERS)
        return;
    const auto oldest = std::ranges::find_if(m_negotiations | std::views::reverse, hasNoAnswer);
    (*oldest)->die({});
}

void IkeEngine::refuseStranger(const IkePath& path, const IsakmpEnvelope& message, OctetView whole) {
    if (message.header.exchange == ExchangeType::informational || message.header.exchange == ExchangeType::transaction)
        return;
    badMessages().warn("Pkt from %s Header invalid (no SA, msg = %u, exch=%d)", nameOf(path).c_str(),
                       message.header.messageId, static_cast<int>(message.header.exchange));
    IsakmpSa stranger{.path = path};
    stranger.secrets.initiatorCookie = message.header.initiatorCookie;
    stranger.secrets.responderCookie = message.header.responderCookie;
    send(path,
         informationalMessage(stranger, {NotifyPayload{.type = INVALID_COOKIE, .data = {whole.begin(), whole.end()}}}));
}

// --- What the owner wants ---

Negotiation& IkeEngine::create(IsakmpSa sa) {
    sa.natOffers = m_transport.natOffers();
    sa.initialContactDue = !m_around.sas.hasSas(sa.path.gateway);
    m_negotiations.push_front(std::make_unique<Negotiation>(m_around, std::move(sa)));
    return *m_negotiations.front();
}

void IkeEngine::know(const IkeTunnel& tunnel) {
    if (!m_tunnel || m_tunnel->gateway != tunnel.gateway)
        m_hasFoundNat = false;
    m_tunnel = tunnel;
}

Negotiation& IkeEngine::create() {
    IsakmpSa sa{.tunnel = *m_tunnel,
                .path = {.localAddress = m_localAddress,
                         .localPort = m_hasFoundNat ? NAT_PORT : m_transport.firstPort(),
                         .gateway = m_tunnel->gateway,
                         .remotePort = m_hasFoundNat ? NAT_PORT : IKE_PORT,
                         .overTcp = m_options.overTcp}};
    sa.secrets.initiatorCookie = newCookie();
    return create(std::move(sa));
}

void IkeEngine::startXauth(uint32_t attempt, const IkeTunnel& tunnel, const Phase1Options& options) {
    if (const Negotiation* const ready = current(); ready && ready->isReady() && tunnel.gateway == m_tunnel->gateway) {
        m_around.owner.phase1Ended({attempt, Phase1Result::done, ready->sa().gatewayChain});
        return;
    }
    for (const auto& negotiation : m_negotiations)
        negotiation->die({});
    know(tunnel);
    m_options = options;
    Negotiation& negotiation = create();
    negotiation.reportTo(attempt);
    begin(negotiation);
}

void IkeEngine::begin(Negotiation& negotiation) {
    if (!m_options.overTcp) {
        negotiation.begin();
        return;
    }
    vpnInformation("Establishing TCP connection with %s for IKE Phase1 Exchange",
                   nameOf(negotiation.sa().path).c_str());
    openTcp(m_tunnel->gateway, [this](bool isOpen) {
        for (const auto& one : m_negotiations)
            if (one->state() == State::larval && one->sa().path.overTcp)
                isOpen ? one->begin() : one->die({});
    });
}

void IkeEngine::answerXauth(const XauthRequest& request) {
    for (const auto& negotiation : m_negotiations)
        if (negotiation->answerQuestion(request))
            return;
    vpnWarning("no transaction entry exist, failed to send Xauth reply");
}

void IkeEngine::requestConfiguration(uint32_t address) {
    Negotiation* const negotiation = current();
    if (negotiation && negotiation->isReady()) {
        negotiation->requestConfiguration(address);
        return;
    }
    vpnWarning("no SA exist, failed to start dhcp cfg download");
    m_around.owner.configurationArrived(std::nullopt);
}

void IkeEngine::acquire(const IpsecSelector& selector) {
    if (Negotiation* const negotiation = current())
        negotiation->acquire(selector);
    else
        acquireAnew({selector});
}

void IkeEngine::renew() {
    Negotiation* const negotiation = current();
    if (!negotiation)
        acquireAll();
    else if (negotiation->isReady())
        negotiation->renew();
}

void IkeEngine::acquireAll() {
    if (m_tunnel)
        acquireAnew(m_around.sas.selectors(m_tunnel->gateway));
}

// Nobody has asked for the login that this takes.
void IkeEngine::acquireAnew(const std::vector<IpsecSelector>& selectors) {
    if (selectors.empty())
        return;
    if (!m_tunnel || m_agenda.now() < m_nextLogin) {
        for (const IpsecSelector& selector : selectors)
            m_around.owner.sasAgreed(selector, false);
        return;
    }
    Negotiation& negotiation = create();
    for (const IpsecSelector& selector : selectors)
        negotiation.acquire(selector);
    begin(negotiation);
}

void IkeEngine::tellOfDeleted(const std::vector<IpsecSa>& inbound) {
    if (Negotiation* const negotiation = current())
        negotiation->tellOfDeleted(inbound);
}

void IkeEngine::deleteSas(TellGateway tell) {
    for (const auto& negotiation : m_negotiations)
        negotiation->end(tell);
}

IkeStatus IkeEngine::status() const {
    const Negotiation* const negotiation = current();
    if (!negotiation || negotiation->state() != State::mature)
        return {.nextLogin = m_nextLogin};
    const AgreedPhase1& agreed = *negotiation->sa().agreed;
    return {negotiation->sa().configuration, Phase1Facts{agreed.offer, negotiation->sa().tunnel.group},
            negotiation->expiry(), m_nextLogin};
}

Negotiation* IkeEngine::current() const {
    const auto firstThat = [&](auto condition) -> Negotiation* {
        const auto found = std::ranges::find_if(m_negotiations, condition);
        return found == m_negotiations.end() ? nullptr : found->get();
    };
    if (Negotiation* const ready = firstThat([](const auto& one) { return one->isReady(); }))
        return ready;
    return firstThat([](const auto& one) { return one->isOfUse(); });
}

// --- What the negotiations tell ---

void IkeEngine::endOthersThan(const Negotiation& newest) {
    for (const auto& negotiation : m_negotiations)
        if (negotiation.get() != &newest)
            negotiation->die({});
}

// A gateway that ends it at once does not want the phone; one that ends it later only wants another.
void IkeEngine::endNamed(OctetView cookies) {
    for (const auto& negotiation : m_negotiations) {
        if (!std::ranges::equal(cookiesOf(negotiation->sa()), cookies))
            continue;
        if (!negotiation->hasProvedItself()) {
            negotiation->die({});
            continue;
        }
        negotiation->end(TellGateway::no);
        replace(*negotiation);
    }
}

void IkeEngine::replace(const Negotiation& old) {
    if (hasNewer(old, [](const Negotiation& one) { return one.isOfUse(); }))
        return;
    if (old.state() == State::dead)  // then those that went before it are of no more use
        for (const auto& negotiation : m_negotiations)
            if (!negotiation->mayBeStranger())
                negotiation->end(TellGateway::no);
    acquireAll();
}

bool IkeEngine::isReplaced(const Negotiation& old) const {
    return hasNewer(old, [](const Negotiation& one) { return one.isReady() && one.hasKeyedTraffic(); });
}

bool IkeEngine::hasNewer(const Negotiation& old, bool (*condition)(const Negotiation&)) const {
    const auto isOld = [&](const auto& one) { return one.get() == &old; };
    return std::any_of(m_negotiations.begin(), std::ranges::find_if(m_negotiations, isOld),
                       [&](const auto& one) { return condition(*one); });
}

Agenda::Clock::duration IkeEngine::sinceLastSent() const {
    return m_lastSent ? m_agenda.now() - *m_lastSent : Agenda::Clock::duration::max();
}

void IkeEngine::hasDied() {
    m_hasFoundNat |= std::ranges::any_of(m_negotiations, [](const auto& one) {
        const IsakmpSa& sa = one->sa();  // who calls the phone may tell of a NAT that is not there
        return sa.role == IkeRole::initiator && sa.nat.isPresent() && sa.nat.peerMovesPort;
    });
    if (std::ranges::any_of(m_negotiations,
                            [](const auto& one) { return one->state() == State::dead && one->loginFailed(); }))
        m_nextLogin = m_agenda.now() + BETWEEN_LOGINS;
    m_reaper.start(
        0s, [this] { std::erase_if(m_negotiations, [](const auto& one) { return one->state() == State::dead; }); });
}
