#include "manager/ras/exchanges/discovery.h"

#include <utility>

#include "core/log/eventLog.h"
#include "core/log/rateLimitedLog.h"
#include "manager/data/setting.h"
#include "manager/ras/failover/storedLists.h"
#include "manager/ras/nsdMessage.h"
#include "manager/ras/registration/pauses.h"
#include "manager/ras/registration/rasDelegates.h"
#include "manager/ras/registration/rasEndpoint.h"
#include "manager/ras/transport/transportAddress.h"

using namespace std::chrono_literals;

namespace {

constexpr int MAX_KEY_EXCHANGES = 3;
constexpr uint16_t TTS_PORT = 1720;
constexpr uint16_t TTS_TLS_PORT = 1300;

}  // namespace

// A phone that a server has accepted without a user keeps its port, by which the server identifies it.
bool Discovery::openNextPort(void (*retry)(RasEndpoint&)) {
    if (std::exchange(m_hasUsedPort, true) && m_ras.client.service != TerminalService::UNNAMED)
        m_ras.local.nextLocalRasPort();
    if (m_ras.local.openRasPort(m_ras.port))
        return true;
    static RateLimitedLog log;
    log.info("All Ports are blocked wait for some time");
    m_ras.scheduleNextStep(pauses::WITHOUT_PORT, [this, retry] { retry(m_ras); });
    return false;
}

void Discovery::reregisterNextPort() {
    if (openNextPort([](RasEndpoint& ras) { ras.discovery.reregisterNextPort(); }))
        registerWithGK();
}

void Discovery::registerWithCurrentGk() {
    m_ras.state = CURRENT_STATE_IDLE;
    m_ras.cancelActiveOperations();
    storeServerInUse(m_ras.server.address);
    if (m_ras.server.tts())
        m_ras.security.DeleteSession();
    if (m_ras.server.tts() || !m_ras.phone.isCallActive())
        m_ras.phone.forceOnHook();
    if (allRefuse())
        m_ras.login.showWhyAllRefuse(m_lastRefusal);
    m_ras.scheduleNextStep(allRefuse() ? pauses::WHEN_ALL_SERVERS_REFUSE : pauses::RETRY_INTERVAL,
                           [this] { reregisterNextPort(); });
}

// All servers are assumed to refuse the phone after as many refusals as there are servers, even if one server has sent
// them all and the others do not answer.
bool Discovery::allRefuse() const {
    return m_refusals > 0 && m_refusals >= m_ras.search.servers().addresses().size();
}

void Discovery::registerWithGK() {
    m_ras.state = CURRENT_STATE_IDLE;
    m_ras.cancelActiveOperations();
    if (m_ras.rebooting)
        return;
    if (m_ras.server.address.IsEmpty())
        m_ras.search.PrepareGkList();  // DHCP or a script may have configured a server since startup
    m_ras.phone.onDiscovery();
    m_ras.notices.displayDiscover();
    if (m_ras.server.address.IsEmpty()) {
        static RateLimitedLog log;
        log.warn("registerWithGK: gk add is null");
        if (m_ras.failover.UDTimerExpired())
            return;
        m_ras.phone.lookUpServers();
        if (m_ras.failover.switchToSavedServers())
            return m_ras.search.registerWithCurrent();
        return m_ras.scheduleNextStep(pauses::WITHOUT_SERVER, [this] { registerWithGK(); });
    }

    m_hasUnauthenticatedConfirmation = false;
    m_ras.local.setLocalAddresses(m_ras.link.pickLocalPort());
    m_ras.connections.reset();
    static RateLimitedLog log;
    log.info("<-- GRQ to %s", plainText(m_ras.server.address).c_str());
    h225::GatekeeperRequest request = m_ras.requests.GRQMsg();
    const bool sent =
        m_ras.security.offer(m_ras.client, request) &&
        m_ras.transactions.sendRASMsg(
            RasRequestCode::gatekeeperRequest, std::move(request),
            {.beforeRetransmission = [this] { return m_ras.failover.beforeDiscoveryRetransmission(); },
             .onUnanswered = [this] { m_ras.failover.RASDiscoveryFailed(rejectionFor(RAS_GRQ_RETRY_EXHAUSTED)); }});
    if (sent)
        return;
    m_ras.transactions.cancelRASRequests();
    m_ras.scheduleNextStep(pauses::WITHOUT_SERVER,
                           [this] { m_ras.failover.RASDiscoveryFailed(rejectionFor(RAS_GRQ_SEND_FAILED)); });
}

void Discovery::processGCF(const h225::GatekeeperConfirm& confirm, std::span<const uint8_t> octets) {
    const bool isReachable =
        std::holds_alternative<h225::IpAddress>(confirm.rasAddress) || !addressOf(confirm.rasAddress).address.IsEmpty();
    if (!isReachable) {
        static RateLimitedLog log;
        log.warn("processGCF: Address format choice= %d is not supported.", asn1::alternativeOf(confirm.rasAddress));
        return m_ras.transactions.reopenRequest(confirm.requestSeqNum);
    }
    if (!RasSecurity::shouldAwaitSignedConfirmation(m_ras.client, confirm))
        return accept(confirm, octets);
    deferUnauthenticated(confirm.requestSeqNum, [this, confirm] {
        m_hasUnauthenticatedConfirmation = false;
        accept(confirm, {});
    });
    m_hasUnauthenticatedConfirmation = true;
}

void Discovery::accept(const h225::GatekeeperConfirm& confirm, std::span<const uint8_t> octets) {
    const RasSecurity::Verdict verdict = m_ras.security.agree(m_ras.client, confirm, octets);
    if (verdict == RasSecurity::Verdict::UNUSABLE)
        return m_ras.transactions.reopenRequest(confirm.requestSeqNum);
    if (verdict == RasSecurity::Verdict::WRONG_KEYS)
        return deferUnauthenticated(confirm.requestSeqNum, [this] { onWrongKeys(); });
    m_wrongKeys = 0;
    if (setting<eDATA_GCFIPADDRREPORT>())
        m_ras.local.readAddresses();
    if (!isSeenFromOwnPort(confirm)) {
        m_ras.login.endBackgroundWait();  // the next line replaces its screen
        m_ras.dialogue.showText(TEXT_NAPT_ERROR);
        return m_ras.scheduleNextStep(pauses::PORT_MISMATCH_SHOWN, [this] {
            m_ras.dialogue.removeStatus();
            m_ras.failover.RASDiscoveryFailed(rejectionFor(RAS_PORT_MISMATCH));
        });
    }
    if (m_ras.login.yieldToOthers())
        return;
    m_ras.server.tls = verdict == RasSecurity::Verdict::AGREED_ON_TLS;
    continueToRegistration(confirm);
}

// Stores the phone's address as seen by the server, which differs from its own behind a NAT. Returns false if the NAT
// has also changed the port. The phone cannot register then, but the NAT may keep the port of the next attempt.
bool Discovery::isSeenFromOwnPort(const h225::GatekeeperConfirm& confirm) {
    const auto response = NsdMessage::contentOf<nsd::DiscoveryResponse>(confirm.nonStandardData);
    if (!response || !response->transportAddress)
        return true;
    const AddressAndPort seen = addressOf(*response->transportAddress);
    if (seen.address.IsEmpty())
        return true;
    m_ras.local.setNatAddress(seen.address);
    return seen.port == m_ras.local.rasPort();
}

void Discovery::onWrongKeys() {
    m_ras.transactions.cancelRASRequests();
    m_ras.security.DeleteSession();
    if (m_ras.search.IsCurrentServerPrimary())
        RasSecurity::resetSavedSession();
    if (++m_wrongKeys < MAX_KEY_EXCHANGES)
        return m_ras.scheduleNextStep(pauses::AFTER_WRONG_KEYS, [this] { registerWithGK(); });
    m_wrongKeys = 0;
    m_ras.dialogue.onRejected();
    m_ras.login.onWrongPassword(UserLogin::Refusal::UNAUTHENTICATED);
}

void Discovery::followRedirection(const CDSIPAddress& address) {
    if (!m_ras.server.tts() && !address.IsEmpty() && address != m_ras.server.address)
        m_ras.search.ReceivedLoadBalancedServerAddress(address);
}

void Discovery::continueToRegistration(const h225::GatekeeperConfirm& confirm) {
    if (allRefuse())
        m_ras.login.endBackgroundWait();  // so that removeProgress() removes the screen with the reason
    m_refusals = 0;
    m_ras.cancelActiveOperations();  // also drops an unauthenticated refusal that was scheduled
    RASGkInfo& server = m_ras.server;
    const AddressAndPort named = addressOf(confirm.rasAddress);
    m_ras.channel.closeOldChannel();
    server.applyFeatures(confirm.featureSet);
    followRedirection(named.address);
    m_ras.search.admitCurrentServer();
    if (server.tts())
        m_ras.local.chooseTTSLocalPort(server.tls && server.ttsTls() ? TTS_TLS_PORT : TTS_PORT);
    else if (confirm.alternateGatekeeper && !m_ras.channel.hasLostChannel())
        m_ras.search.ReceivedGatekeeperList(*confirm.alternateGatekeeper);

    m_lastConfirmedServer = server.address;
    m_ras.state = CURRENT_STATE_GCF_DONE;
    m_ras.notices.removeProgress();
    m_ras.failover.Discovered();
    VPNNotifyRAS(RegistrationEvent::SERVER_REACHED);
    if (server.tls) {
        server.signallingAddress = named.address;
        server.signallingPort = named.port;
        return m_ras.connections.connect();  // the registration request goes through the connection
    }
    if (server.tts())
        m_ras.link.listen();
    m_ras.registration.sendRRQ();
}

// Handles an unauthenticated answer, which anybody may have sent in the server's name. If it is forged, the real server
// also answers. So the phone waits a second for an authenticated answer, and calls `act` only if none arrives. While an
// unauthenticated confirmation is waiting, further unauthenticated answers are ignored.
void Discovery::deferUnauthenticated(uint16_t sequenceNumber, std::function<void()> act) {
    m_ras.transactions.reopenRequest(sequenceNumber);
    if (!m_hasUnauthenticatedConfirmation)
        m_ras.scheduleNextStep(pauses::AUTHENTICATED_ANSWER, std::move(act));
}

void Discovery::processGRJ(const h225::GatekeeperReject& reject) {
    if (!RasSecurity::requiresAuthentication(m_ras.client))
        return onRefused(reject.rejectReason);
    deferUnauthenticated(reject.requestSeqNum, [this, reason = reject.rejectReason] { onRefused(reason); });
}

void Discovery::onRefused(h225::GatekeeperRejectReason reason) {
    m_wrongKeys = 0;
    m_ras.dialogue.onRejected();
    const Rejection& rejection = rejectionFor(reason);
    if (rejection.failure != RAS_TERMINAL_EXCLUDED) {
        m_refusals++;
        m_lastRefusal = rejection.failure;
    }
    if (rejection.failure == RAS_SECURITY_DENIAL)
        m_ras.security.clearSessions();
    m_ras.failover.RASDiscoveryFailed(rejection);
}
