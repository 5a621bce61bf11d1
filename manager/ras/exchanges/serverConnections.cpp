#include "manager/ras/exchanges/serverConnections.h"

#include <utility>

#include "core/log/eventLog.h"
#include "manager/ras/failover/storedLists.h"
#include "manager/ras/registration/pauses.h"
#include "manager/ras/registration/rasEndpoint.h"

using namespace std::chrono_literals;
using Takeover = SignallingLink::Takeover;

ConnectionParameters ServerConnections::parameters() const {
    const RASGkInfo& server = m_ras.server;
    return {.server = server.signallingAddress,
            .serverPort = server.signallingPort,
            .local = m_ras.local.ownAddressFor(server.address),
            .localPort = m_ras.local.signallingPort(),
            .tls = server.tls};
}

void ServerConnections::connect() {
    m_ras.notices.displayConnecting();
    m_ras.link.connect();
}

void ServerConnections::onConnected() {
    m_ras.notices.removeProgress();
    m_hadChannel = true;
    if (m_ras.isRegistered())
        m_ras.keepAlive.startKeepAliveTimers();
    else if (m_ras.state == CURRENT_STATE_GCF_DONE)
        m_ras.registration.sendRRQ();
}

void ServerConnections::onConnectFailed() {
    if (m_ras.state == CURRENT_STATE_GCF_DONE)  // with TLS, which must carry the registration request
        return m_ras.scheduleNextStep(pauses::AFTER_FAILED_TLS, [this] {
            m_ras.registration.registrationFailed(rejectionFor(RAS_RRQ_RETRY_EXHAUSTED));
        });
    if (!m_ras.isRegistered())
        return;
    m_ras.state = CURRENT_STATE_TCP_FAILED;
    m_ras.registration.tryNextServerLater(rejectionFor(RAS_UNKNOWN_REASON));
}

bool ServerConnections::admitsConnectionFrom(const CDSIPAddress& peer) const {
    return m_ras.isRegistered() && m_ras.server.tts() && m_ras.search.servers().isTCPFromIPInAGL(peer);
}

bool ServerConnections::onFirstConnection(const CDSIPAddress& peer) {
    const bool resumes = m_hadChannel && m_hasAskedServer;
    adopt(peer);
    return resumes;
}

void ServerConnections::adopt(const CDSIPAddress& peer) {
    m_hadChannel = true;
    m_hasAskedServer = false;
    m_secondPeer.reset();
    m_newAddress = peer == m_ras.server.address ? std::nullopt : std::optional(peer);
    m_ras.state = CURRENT_STATE_REGISTERED;
    m_ras.cancelActiveOperations();
    m_ras.channel.resetChannelState();
    m_ras.keepAlive.startKeepAliveTimers();
    storeServerInUse(peer);
}

void ServerConnections::onChannelActive() {
    if (const std::optional<CDSIPAddress> address = std::exchange(m_newAddress, std::nullopt))
        m_ras.search.ReceivedLoadBalancedServerAddress(*address);
}

void ServerConnections::onSecondConnection(const CDSIPAddress& peer) {
    m_secondPeer = peer;
    m_ras.state = STATE_ARE_UTHERE;
    m_ras.keepAlive.stopBoth();
    m_ras.keepAlive.sendNow();
}

// If the second connection is from the same address, a redundant server has taken over.
void ServerConnections::onServerAlive() {
    if (m_secondPeer == m_ras.server.address)
        adoptSecond(Takeover::WITHOUT_SETUP);
    else
        dropSecondConnection();
}

void ServerConnections::onServerTimeout() {
    adoptSecond(m_secondPeer == m_ras.server.address ? Takeover::WITH_SETUP : Takeover::WITHOUT_SETUP);
}

void ServerConnections::adoptSecond(Takeover how) {
    logNotice("Accepted 2nd TCP connect");
    adopt(CDSIPAddress(*m_secondPeer));
    m_ras.link.adoptSecondConnection(how);
}

void ServerConnections::dropSecondConnection() {
    if (m_ras.state == STATE_ARE_UTHERE)
        m_ras.state = CURRENT_STATE_REGISTERED;
    if (std::exchange(m_secondPeer, std::nullopt))
        m_ras.link.dropSecondConnection();
}

void ServerConnections::reset() {
    dropSecondConnection();
    m_hadChannel = false;
    m_hasAskedServer = false;
    m_newAddress.reset();
}
