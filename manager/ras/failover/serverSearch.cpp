/*
 * Decides which server and address the phone tries next, and starts the attempt. The position in
 * m_servers and the address in m_ras.server are separate, so useCurrentAddress() has to copy the
 * address after a move. m_configured holds the administrator's list, from which m_servers is
 * restored at logoff or when a received list is exhausted. After a failure, NextRegistration()
 * lets moveOn() choose a step by backupSearch, the search time and the call state, then copies the
 * address and registers.
 */
#include "manager/ras/failover/serverSearch.h"

#include <ranges>
#include <utility>

#include "core/log/eventLog.h"
#include "manager/maint/filter/filterManager.h"
#include "manager/ras/failover/storedLists.h"
#include "manager/ras/registration/pauses.h"
#include "manager/ras/registration/rasEndpoint.h"
#include "manager/ras/transport/transportAddress.h"

using namespace std::chrono_literals;
using Marked = GKAgent::Marked;
using Advance = GKAgent::Advance;

namespace {

// An empty list only removes the existing filters.
void admitSignallingOnlyFrom(const std::vector<CDSIPAddress>& servers) {
    FilterManager_ClearAddressPortFilters();
    for (const CDSIPAddress& server : servers)
        FilterManager_AddAddressPortFilter(server);
}

}  // namespace

ServerSearch::ServerSearch(RasEndpoint& ras)
    : primarySearchTime(ras.scheduler, pauses::PRIMARY_SERVER_SEARCH),
      otherSearchTime(ras.scheduler, pauses::OTHER_SERVER_SEARCH),
      registrationSearchTime(ras.scheduler, pauses::REGISTRATION_SEARCH),
      m_ras(ras) {}

bool ServerSearch::IsCurrentServerPrimary() const {
    return m_ras.server.tts() ? m_ras.server.isPrimary() : m_servers.currentIdentifier() == MAIN_SERVER;
}

void ServerSearch::restartPSTIfPrimary() {
    if (IsCurrentServerPrimary())
        primarySearchTime.restart();
}

void ServerSearch::PrepareGkList() {
    m_configured = loadConfiguredServers();
    // This sets m_ras.server.address from the new list, so the server in use can only be stored
    // afterwards.
    UserLogoff();
    storeServerInUse(m_ras.server.address);
}

void ServerSearch::UserLogoff() {
    m_servers = m_configured;
    m_alternateListActive = false;
    backupSearch = false;
    primarySearchTime.clear();
    otherSearchTime.clear();
    registrationSearchTime.clear();
    storeLists(m_servers);
    // Must come before admitCurrentServer(), which reads the address set here.
    useCurrentAddress();
    admitCurrentServer();
}

// The current server stays the current one, even if the new list does not have it.
template <class Alternate>
void ServerSearch::replaceList(const std::vector<Alternate>& alternates) {
    // Alternates without an identifier get this one and so share a server: three of them give one
    // server with three addresses, not three servers.
    const GKIdentifier defaultIdentifier = m_servers.currentIdentifier();
    GKAgent received;
    for (size_t i = 0; i < std::min(alternates.size(), GKAgent::MAX_SERVERS); i++)
        received.AddAddress(addressOf(alternates[i].rasAddress).address,
                            alternates[i].gatekeeperIdentifier.value_or(defaultIdentifier), false);
    if (!received.select(m_ras.server.address))
        received.AddAddress(m_ras.server.address, defaultIdentifier, true);
    // They differ if the current address was not in the list and could not be added, because there
    // are already 75 servers or its server already has 75 addresses. The old list then stays in
    // use.
    if (received.GetCurrentAddress() != m_ras.server.address)
        return logWarning("The list of alternate gatekeepers has no room for the current one");
    m_servers = std::move(received);
    storeLists(m_servers);
    if (m_ras.server.tts())
        admitSignallingOnlyFrom(m_servers.addresses());
}

void ServerSearch::ReceivedGatekeeperList(const std::vector<h225::AlternateGK>& alternates) {
    if (alternates.empty())
        return;
    m_alternateListActive = true;
    replaceList(alternates);
}

// Does not set m_alternateListActive, so such a list alone does not make nextServer() return to
// the configured one.
void ServerSearch::ReceivedGatekeeperListFromUpdate(const std::vector<nsd::AlternateGatekeeper>& alternates) {
    if (!alternates.empty())
        replaceList(alternates);
}

void ServerSearch::ReceivedLoadBalancedServerAddress(const CDSIPAddress& address) {
    logInfo("received load balanced ip address %s", plainText(address).c_str());
    // The address joins the current server instead of forming a new one.
    m_servers.AddAddress(address, m_servers.currentIdentifier(), true);
    storeLists(m_servers);
    useCurrentAddress();
    storeServerInUse(address);
}

// The phone's own servers follow it in the list: they may know a user whom it refuses.
void ServerSearch::switchTo(const CDSIPAddress& address) {
    if (!m_servers.select(address)) {
        // Each address becomes a server of its own: switching from A and B to C gives C, A, B with
        // the identifiers 0, 1, 2.
        const std::vector<CDSIPAddress> own = std::exchange(m_servers, {}).addresses();
        m_servers.addServer(address);
        for (const CDSIPAddress& other : own)
            m_servers.addServer(other);
    }
    // Without this, useCurrentAddress() would ignore a marked server. It also goes back to the
    // server's first address, and addServer() has left the last server as the current one, so the
    // address must be selected once more.
    m_servers.clearCurrentMarks();
    m_servers.select(address);
    storeLists(m_servers);
    useCurrentAddress();
}

// Removes the other servers, where the visiting user's extension may belong to somebody else.
void ServerSearch::visit(const CDSIPAddress& address) {
    // A known address keeps the whole list. Otherwise switchTo() finds an empty one, and the new
    // server is alone in it.
    if (!m_servers.isTCPFromIPInAGL(address))
        m_servers = {};
    switchTo(address);
}

bool ServerSearch::refreshServers() {
    const GKAgent previous = std::exchange(m_configured, loadConfiguredServers());
    std::vector<CDSIPAddress> added = m_configured.addresses();
    std::erase_if(added, [&](const CDSIPAddress& address) { return previous.isTCPFromIPInAGL(address); });
    if (added.empty() || m_ras.parallelDiscovery.isAtFoundServer())
        return false;
    // A switch to an unknown address puts it in front, so going backwards keeps the order: adding
    // X and Y to A gives X, Y, A, with X as the current one.
    for (const CDSIPAddress& address : std::views::reverse(added))
        switchTo(address);
    return true;
}

void ServerSearch::admitCurrentServer() {
    admitSignallingOnlyFrom(m_ras.server.tts() ? std::vector{m_ras.server.address} : std::vector<CDSIPAddress>());
}

void ServerSearch::useCurrentAddress() {
    // If the list is empty or the server is marked, the previous address stays in use.
    if (const std::optional<CDSIPAddress> address = m_servers.GetCurrentAddress())
        m_ras.server.address = *address;
}

// At the end of a list that a server has sent, the phone returns to the administrator's list.
bool ServerSearch::nextServer() {
    m_ras.security.clearSessions();
    if (m_servers.MoveToNextServer(Marked::SKIP))
        return true;
    // Clearing the flag allows this only once until ReceivedGatekeeperList() sets it again.
    if (std::exchange(m_alternateListActive, false)) {
        m_servers = m_configured;
        m_servers.FindAndMarkGKAddress(m_ras.discovery.lastConfirmedServer());
        // The current server of the restored list is used without a move, unless it is the one
        // just marked.
        if (m_servers.GetCurrentAddress() || m_servers.MoveToNextServer(Marked::SKIP))
            return true;
    }
    m_servers.clearAllMarks();
    primarySearchTime.clear();
    return false;
}

void ServerSearch::restartAtMain() {
    if (!m_servers.restartAtMainServer()) {
        m_servers.clearAllMarks();
        primarySearchTime.clear();
    }
    useCurrentAddress();
}

void ServerSearch::moveOn(Next next) {
    // The order sets the priority: a backup search goes on even during a call, and a call or a
    // running search time holds the phone at its server, even for Next::FROM_MAIN.
    if (backupSearch)
        return m_servers.MoveToNextAddress(Advance::TO_NEXT_BACKUP);
    if (primarySearchTime.isRunning() || m_ras.phone.isCallActive())
        return m_servers.MoveToNextAddress(Advance::WITHIN_SERVER);
    // Must be read before clear(), after which isOver() returns false.
    const bool searchedLongEnough = primarySearchTime.isOver();
    primarySearchTime.clear();
    if (next == Next::FROM_MAIN)
        restartAtMain();
    else if (searchedLongEnough)
        nextServer();
    else
        m_servers.MoveToNextAddress(Advance::TO_NEXT_SERVER);
}

void ServerSearch::NextRegistration(Next next) {
    if (next != Next::SAME_ADDRESS)
        moveOn(next);
    // Also needed for SAME_ADDRESS, since registerWithPrimary() has already moved the position.
    useCurrentAddress();
    m_ras.channel.onNewAttempt();
    m_ras.discovery.registerWithCurrentGk();
}

void ServerSearch::registerWithCurrent() {
    if (!m_ras.phone.isCallActive())
        m_ras.phone.resetCallAppearances();
    NextRegistration(Next::SAME_ADDRESS);
}

void ServerSearch::registerWithPrimary() {
    m_servers.selectPrimary();
    registerWithCurrent();
}

// Moves without registering: the new address only gets a keepalive, which is sent at once.
void ServerSearch::startKeepaliveAtNextAddress(Advance advance) {
    m_servers.MoveToNextAddress(advance);
    useCurrentAddress();
    m_ras.keepAlive.startShortKeepAlive();
    m_ras.keepAlive.sendNow();
}
