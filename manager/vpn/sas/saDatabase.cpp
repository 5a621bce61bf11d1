/*
 * Keeps the networks of the tunnel and their SA pairs, and picks a pair for each packet. install()
 * puts a new pair at the front of m_pairs, where choosePair() begins its search for packets to
 * send; receiverOf() finds the pair of a received packet by its SPI. A pair on standby becomes
 * active when a packet arrives for it, or when a packet must be sent and no pair is active.
 * Requests to IKE are decided under m_mutex, but made after its release. The private methods
 * expect their caller to hold it.
 */
#include "manager/vpn/sas/saDatabase.h"

#include <algorithm>
#include <ctime>
#include <mutex>
#include <ranges>
#include <utility>

#include "manager/vpn/ike/ike.h"
#include "manager/vpn/log/vpnLog.h"

using namespace std::chrono_literals;
using State = SaPair::State;

namespace {

bool contains(const Ipv4Network& network, uint32_t address) {
    // The XOR leaves the bits that differ, and the mask keeps those of the network part. A mask of
    // 0 therefore matches every address.
    return ((address ^ network.address) & network.mask) == 0;
}

bool hasSpi(const SaPair::Sas& sas, uint32_t spi) {
    return std::ranges::any_of(sas, [&](const auto& entry) { return entry.second->agreed.spi == spi; });
}

bool isUsable(const std::shared_ptr<SaPair>& pair) {
    return pair->state == State::active || pair->state == State::standby;
}

uint32_t byteSwapped(uint32_t value) {
    // For example, 3600 (0x00000E10) becomes 269352960 (0x100E0000).
    return value << 24 | (value & 0xff00) << 8 | (value >> 8 & 0xff00) | value >> 24;
}

// The gateway can only shorten the lifetime. Some gateways send the seconds in the wrong byte order.
std::chrono::seconds shorterLife(std::chrono::seconds ours, std::chrono::seconds notified) {
    // If ours is 0, there is no limit yet, so the notified lifetime is taken as it is.
    if (ours == 0s || notified <= ours)
        return notified;
    const std::chrono::seconds other(byteSwapped(static_cast<uint32_t>(notified.count())));
    vpnInformation("Peer notified IPsec SA life time %lld greater than ours %lld, maybe it is in host order %lld",
                   static_cast<long long>(notified.count()), static_cast<long long>(ours.count()),
                   static_cast<long long>(other.count()));
    // With ours at 7200, a notified 269352960 is swapped to 3600, which is used. A notified 86400
    // gives an even larger number when swapped, so 7200 stays.
    return other != 0s && other <= ours ? other : ours;
}

}  // namespace

void IkeRequests::isakmpAcquire(const IpsecSelector& selector) {
    isakmp_acquire(selector);
}

void IkeRequests::isakmpSendDeletes(const std::vector<IpsecSa>& inbound) {
    send_phase2_delete(inbound);
}

void IkeRequests::isakmpRenew() {
    isakmp_renew();
}

void SaDatabase::setNetworks(std::vector<TunnelNetwork> networks) {
    const std::lock_guard lock(m_mutex);
    m_networks = std::move(networks);
    m_protectedNetworks.clear();
    for (const TunnelNetwork& network : m_networks)
        m_protectedNetworks.push_back(network.selector.remote);
    // Lets the first packet for a new network request SAs at once, even if there was a request
    // just before.
    m_lastRequests.clear();
}

void SaDatabase::endAll() {
    Pairs ended;
    {
        const std::lock_guard lock(m_mutex);
        // Takes all pairs out in one step, so that packets no longer find them when the gateway is
        // notified, and m_ike is called without the lock.
        ended.swap(m_pairs);
    }
    for (const auto& pair : ended)
        m_ike.sendDeletes(pair->agreed.inbound);
}

void SaDatabase::clear() {
    const std::lock_guard lock(m_mutex);
    m_pairs.clear();
    m_networks.clear();
    m_earlyLifetimes.clear();
    m_lastRequests.clear();
    m_lastSent.reset();
    // Also ends a pause of five minutes that onNewSas() may have begun.
    m_silence = {};
}

bool SaDatabase::isComplete() {
    const std::lock_guard lock(m_mutex);
    updateStates();
    return std::ranges::all_of(m_networks, [&](const TunnelNetwork& network) {
        // A retired pair counts here too, unlike in hasSas(), since updateStates() removes only
        // those that have ended.
        return std::ranges::any_of(m_pairs, [&](const auto& pair) { return pair->network == network.selector.remote; });
    });
}

// --- The packets ---

SaDatabase::Route SaDatabase::routeFor(uint32_t source, uint32_t destination) {
    Route route;
    bool needsSas = false;
    {
        const std::lock_guard lock(m_mutex);
        const TunnelNetwork* network = networkOf(source, destination);
        // Precedes the check of the network, because a network for all addresses contains the
        // gateway too. Otherwise the packets of IKE would need the very SAs that they are to
        // negotiate.
        if (std::ranges::any_of(m_networks, [&](const auto& other) { return other.gateway == destination; }))
            return {.policy = PacketPolicy::clear};
        if (!network)
            return {};
        Choice choice = choosePair(*network);
        needsSas = choice.needsSuccessor;
        // Copies the network, since the pointer into m_networks is only valid under the lock.
        route = {PacketPolicy::tunnel, *network, std::move(choice.pair)};
    }
    if (needsSas)
        m_ike.acquire(route.network.selector);
    return route;
}

// If several networks match, the last match in the list is used. The network for all addresses is only used if no other
// matches.
const TunnelNetwork* SaDatabase::networkOf(uint32_t source, uint32_t destination) const {
    const TunnelNetwork* forAll = nullptr;
    for (const TunnelNetwork& network : m_networks | std::views::reverse) {
        const bool isOurs = contains(network.selector.local, source);
        if (network.selector.remote.mask == 0)
            forAll = isOurs ? &network : forAll;
        else if (contains(network.selector.remote, destination))
            return isOurs ? &network : nullptr;
    }
    return forAll;
}

SaDatabase::Choice SaDatabase::choosePair(const TunnelNetwork& network) {
    const auto now = m_now();
    std::shared_ptr<SaPair> old, standby;
    for (const auto& pair : m_pairs) {
        if (pair->network != network.selector.remote)
            continue;
        pair->updateState(now);
        // Newer pairs come first, so a standby pair seen by now is the successor, and no other is
        // requested. With standby B before active A, the result is A without a request.
        if (pair->state == State::active)
            return {pair, !standby && pair->takeSuccessorRequest(now)};
        if (pair->state == State::standby)
            standby = pair;
        else if (pair->state == State::retired && !old)
            old = pair;
    }
    // Without a usable pair, a retired one still serves while IKE is asked for another. If there
    // is none either, the pair is nullptr.
    if (!standby)
        return {old, recordRequest(network)};
    // No active pair is left, so the phone does not wait any longer for the gateway to use the new
    // one first.
    standby->state = State::active;
    return {standby};
}

bool SaDatabase::recordRequest(const TunnelNetwork& network) {
    constexpr auto REQUEST_INTERVAL = 2s;  // even if many packets need SAs
    const auto now = m_now();
    const auto [asked, isFirst] = m_lastRequests.try_emplace(network.selector.remote.address, now);
    // A refusal leaves the recorded time unchanged. After a request at 0 s, one at 1.5 s is
    // refused and one at 2 s is granted, however many packets come between.
    if (!isFirst && now - asked->second < REQUEST_INTERVAL)
        return false;
    asked->second = now;
    return true;
}

bool SaDatabase::isProtected(uint32_t address) const {
    const std::lock_guard lock(m_mutex);
    return std::ranges::any_of(m_protectedNetworks,
                               [&](const Ipv4Network& network) { return contains(network, address); });
}

std::shared_ptr<SaPair> SaDatabase::receiverOf(uint32_t gateway, IpsecProtocol protocol, uint32_t spi) {
    const std::lock_guard lock(m_mutex);
    for (const auto& pair : m_pairs) {
        const SaInUse* sa = pair->receiver(protocol);
        if (pair->agreed.gateway != gateway || !sa || sa->agreed.spi != spi)
            continue;
        pair->updateState(m_now());
        // An expired pair can still be in the list, since only updateStates() erases it.
        if (pair->state == State::ended)
            continue;
        // The gateway now uses the new pair, so the phone follows. As newer pairs come first,
        // choosePair() finds it before the previous active one.
        if (pair->state == State::standby)
            pair->state = State::active;
        return pair;
    }
    return nullptr;
}

void SaDatabase::retire(SaPair& pair) {
    const std::lock_guard lock(m_mutex);
    pair.retire(m_now());
}

void SaDatabase::drop(SaPair& pair) {
    const std::lock_guard lock(m_mutex);
    // Only marks the pair; the next updateStates() takes it out of m_pairs.
    pair.state = State::ended;
}

void SaDatabase::recordReceived() {
    const std::lock_guard lock(m_mutex);
    m_silence.recordReceived();
}

void SaDatabase::recordSent() {
    bool needsNewSas = false;
    {
        const std::lock_guard lock(m_mutex);
        m_lastSent = m_now();
        needsNewSas = m_silence.recordSent(*m_lastSent);
    }
    if (needsNewSas)
        m_ike.renew();
}

// --- IKE ---

bool SaDatabase::install(const IpsecSaPair& agreed) {
    // Made before the lock is taken, so that setting up the keys does not hold up packets.
    const auto pair = SaPair::of(agreed, m_now());
    const std::lock_guard lock(m_mutex);
    const TunnelNetwork* network = networkOf(agreed.selector);
    if (!network || !pair) {
        vpnError(network ? "The keys of an IPsec SA are of no use" : "Failed to add IPSEC SA no vpn available");
        return false;
    }
    // Stores the configured network rather than the agreed selector, because choosePair() and
    // isComplete() compare with the configured one. The two can differ if networkOf() found it by
    // address.
    pair->network = network->selector.remote;
    updateStates();
    // The front position keeps the list sorted from new to old, on which choosePair() and
    // ipsec_get_sa_info() rely.
    m_pairs.insert(m_pairs.begin(), pair);
    m_silence.onNewSas(m_now());
    // Must follow the insertion, since applyLifetime() searches m_pairs. Notifications for other
    // SPIs remain in the list.
    std::erase_if(m_earlyLifetimes, [&](const Lifetime& notified) { return applyLifetime(notified); });
    vpnInformation("IPSec SA added");
    return true;
}

const TunnelNetwork* SaDatabase::networkOf(const IpsecSelector& selector) const {
    const auto exact = std::ranges::find(m_networks, selector.remote,
                                         [](const TunnelNetwork& network) { return network.selector.remote; });
    // An exact match takes precedence, because a search by address could find another network that
    // overlaps.
    if (exact != m_networks.end())
        return &*exact;
    return networkOf(selector.local.address, selector.remote.address);
}

// Requests new SAs immediately. A phone that waits for a call sends no packets, which would otherwise request them.
void SaDatabase::remove(uint32_t outboundSpi) {
    std::shared_ptr<SaPair> ended;
    std::optional<IpsecSelector> needed;
    {
        const std::lock_guard lock(m_mutex);
        const auto found =
            std::ranges::find_if(m_pairs, [&](const auto& pair) { return hasSpi(pair->outbound, outboundSpi); });
        if (found == m_pairs.end())
            return;
        // Keeps the pair alive after it is erased, since its inbound SAs are needed below.
        ended = *found;
        m_pairs.erase(found);
        const TunnelNetwork* network = networkOf(ended->agreed.selector);
        const bool hasOther = std::ranges::any_of(
            m_pairs, [&](const auto& pair) { return pair->network == ended->network && isUsable(pair); });
        // recordRequest() comes last because it stores the time: it must only run if a request
        // will follow. It shares its limit with routeFor(), so a packet at the same moment causes
        // no second request.
        if (network && !hasOther && recordRequest(*network))
            needed = network->selector;
    }
    m_ike.sendDeletes(ended->agreed.inbound);
    if (needed)
        m_ike.acquire(*needed);
}

void SaDatabase::removeAllOf(uint32_t gateway) {
    const std::lock_guard lock(m_mutex);
    // Unlike remove(), this neither notifies the gateway nor requests new SAs.
    std::erase_if(m_pairs, [&](const auto& pair) { return pair->agreed.gateway == gateway; });
}

void SaDatabase::setLifetime(uint32_t spi, std::chrono::seconds lifetime, uint32_t kilobytes) {
    constexpr size_t MAX_EARLY = 12;
    const std::lock_guard lock(m_mutex);
    const Lifetime notified{spi, lifetime, kilobytes};
    // A notification can precede install(), which then applies it. Beyond twelve waiting ones,
    // further ones are dropped.
    if (!applyLifetime(notified) && m_earlyLifetimes.size() < MAX_EARLY)
        m_earlyLifetimes.push_back(notified);
}

bool SaDatabase::applyLifetime(const Lifetime& notified) {
    const auto found = std::ranges::find_if(m_pairs, [&](const auto& pair) {
        return hasSpi(pair->outbound, notified.spi) || hasSpi(pair->inbound, notified.spi);
    });
    if (found == m_pairs.end())
        return false;
    SaPair& pair = **found;
    // A notified 0 leaves the current value as it is, for the seconds and for the kilobytes.
    const auto lifetime = notified.lifetime == 0s ? pair.lifetime : shorterLife(pair.lifetime, notified.lifetime);
    const uint32_t kilobytes = notified.kilobytes == 0 ? pair.kilobytes : notified.kilobytes;
    if (lifetime != pair.lifetime || kilobytes != pair.kilobytes)
        vpnInformation("Updating SPI 0x%x Secs from %lld to %lld, Kb from %u to %u", notified.spi,
                       static_cast<long long>(pair.lifetime.count()), static_cast<long long>(lifetime.count()),
                       pair.kilobytes, kilobytes);
    pair.lifetime = lifetime;
    pair.kilobytes = kilobytes;
    return true;
}

uint32_t SaDatabase::unusedSpi(uint32_t proposed) {
    constexpr uint32_t RESERVED = 1023;  // SPIs up to this number have a special meaning
    const std::lock_guard lock(m_mutex);
    const auto isTaken = [&](uint32_t spi) {
        // Only inbound SPIs matter, since the phone chooses these and the gateway chooses the
        // outbound ones.
        return spi <= RESERVED ||
               std::ranges::any_of(m_pairs, [&](const auto& pair) { return hasSpi(pair->inbound, spi); });
    };
    while (isTaken(proposed))
        proposed += RESERVED + 1;
    return proposed;
}

bool SaDatabase::hasSas(uint32_t gateway) {
    const std::lock_guard lock(m_mutex);
    updateStates();
    return std::ranges::any_of(m_pairs,
                               [&](const auto& pair) { return pair->agreed.gateway == gateway && isUsable(pair); });
}

std::vector<IpsecSelector> SaDatabase::selectors(uint32_t gateway) {
    const std::lock_guard lock(m_mutex);
    std::vector<IpsecSelector> selectors;
    for (const TunnelNetwork& network : m_networks)
        if (network.gateway == gateway)
            selectors.push_back(network.selector);
    return selectors;
}

std::optional<IpsecTraffic> SaDatabase::lastTraffic(uint32_t gateway) {
    const std::lock_guard lock(m_mutex);
    // An unknown gateway gives no result, which differs from a known one without usable pairs.
    if (std::ranges::none_of(m_networks, [&](const auto& network) { return network.gateway == gateway; }))
        return std::nullopt;
    updateStates();
    IpsecTraffic traffic;
    // Before the first packet is sent, sinceLastSent keeps its default.
    if (m_lastSent)
        traffic.sinceLastSent = std::chrono::duration_cast<std::chrono::seconds>(m_now() - *m_lastSent);
    traffic.usablePairs = static_cast<int>(std::ranges::count_if(m_pairs, isUsable));
    return traffic;
}

void SaDatabase::updateStates() {
    const auto now = m_now();
    for (const auto& pair : m_pairs)
        pair->updateState(now);
    // Releases only the reference of the database; a packet that is using the pair keeps its own.
    std::erase_if(m_pairs, [](const auto& pair) { return pair->state == State::ended; });
}

std::optional<SaDatabase::Info> SaDatabase::ipsec_get_sa_info() {
    const std::lock_guard lock(m_mutex);
    updateStates();
    // Skips pairs without ESP, for example those with AH alone.
    for (const auto& pair : m_pairs)
        if (const SaInUse* sa = pair->sender(IpsecProtocol::esp))
            return Info{sa->agreed, pair->agreed.group, pair->remaining(m_now())};
    return std::nullopt;
}
