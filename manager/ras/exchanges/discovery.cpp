#include "manager/ras/exchanges/discovery.h"

#include <utility>

#include "core/log/eventLog.h"
#include "core/log/sparseLog.h"
#include "manager/data/setting.h"
#include "manager/ras/failover/storedLists.h"
#include "manager/ras/nsdMessage.h"
#include "manager/ras/registration/rasEndpoint.h"
#include "manager/ras/registration/rasQuestions.h"
#include "manager/ras/transport/transportAddress.h"

using namespace std::chrono_literals;

namespace {

constexpr auto PAUSE_BETWEEN_ATTEMPTS = 500ms;
constexpr auto PAUSE_WHEN_ALL_REFUSE = 5s;
constexpr auto FOR_A_PROVEN_ANSWER = 1s;
constexpr auto PAUSE_WITHOUT_A_PORT = 1s;
constexpr auto PAUSE_WITHOUT_A_SERVER = 5s;  // also without a way to it
constexpr auto PAUSE_AFTER_WRONG_KEYS = 5s;
constexpr auto NAPT_ERROR_SHOWN = 5s;
constexpr int KEY_EXCHANGES_TRIED = 3;
constexpr uint16_t TTS_PORT = 1720;
constexpr uint16_t TTS_TLS_PORT = 1300;

}  // namespace

// The server knows a phone without an extension by its port.
bool Discovery::openNextPort(void (*again)(RasEndpoint&)) {
    if (std::exchange(m_hasUsedPort, true) && m_ras.client.service != TerminalService::UNNAMED)
        m_ras.local.nextLocalRasPort();
    if (m_ras.local.openRasPort(m_ras.port))
        return true;
    static SparseLog log;
    log.inform("All Ports are blocked wait for some time");
    m_ras.after(PAUSE_WITHOUT_A_PORT, [this, again] { again(m_ras); });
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
        m_ras.login.sayWhyAllRefuse(m_lastRefusal);
    m_ras.after(allRefuse() ? PAUSE_WHEN_ALL_REFUSE : PAUSE_BETWEEN_ATTEMPTS, [this] { reregisterNextPort(); });
}

// Or one does each time, while the others are silent.
bool Discovery::allRefuse() const {
    return m_refusals > 0 && m_refusals >= m_ras.search.servers().addresses().size();
}

void Discovery::registerWithGK() {
    m_ras.state = CURRENT_STATE_IDLE;
    m_ras.cancelActiveOperations();
    if (m_ras.rebooting)
        return;
    if (m_ras.server.address.IsEmpty())
        m_ras.search.PrepareGkList();  // the network may have named one since the start
    m_ras.phone.onDiscovery();
    m_ras.notices.displayDiscover();
    if (m_ras.server.address.IsEmpty()) {
        static SparseLog log;
        log.warn("registerWithGK: gk add is null");
        if (m_ras.failover.UDTimerExpired())
            return;
        m_ras.phone.lookUpServers();
        if (m_ras.failover.turnToSavedServers())
            return m_ras.search.registerWithCurrent();
        return m_ras.after(PAUSE_WITHOUT_A_SERVER, [this] { registerWithGK(); });
    }

    m_confirmationWaits = false;
    m_ras.local.setLocalAddresses(m_ras.link.drawLocalPort());
    m_ras.connections.forget();
    static SparseLog log;
    log.inform("<-- GRQ to %s", plainText(m_ras.server.address).c_str());
    h225::GatekeeperRequest request = m_ras.requests.GRQMsg();
    const bool sent =
        m_ras.security.offer(m_ras.client, request) &&
        m_ras.transactions.sendRASMsg(
            RasRequestCode::gatekeeperRequest, std::move(request),
            {.mayRepeat = [this] { return m_ras.failover.mayRepeatDiscovery(); },
             .unanswered = [this] { m_ras.failover.RASDiscoveryFailed(rejectionFor(RAS_GRQ_RETRY_EXHAUSTED)); }});
    if (sent)
        return;
    m_ras.transactions.cancelRASRequests();
    m_ras.after(PAUSE_WITHOUT_A_SERVER,
                [this] { m_ras.failover.RASDiscoveryFailed(rejectionFor(RAS_GRQ_SEND_FAILED)); });
}

void Discovery::processGCF(const h225::GatekeeperConfirm& confirm, std::span<const uint8_t> octets) {
    const bool isReachable =
        std::holds_alternative<h225::IpAddress>(confirm.rasAddress) || !addressOf(confirm.rasAddress).address.IsEmpty();
    if (!isReachable) {
        static SparseLog log;
        log.warn("processGCF: Address format choice= %d is not supported.", asn1::placeOf(confirm.rasAddress));
        return m_ras.transactions.refuseAnswer(confirm.requestSeqNum);
    }
    if (!RasSecurity::awaitsKeysBefore(m_ras.client, confirm))
        return accept(confirm, octets);
    unlessProvenOtherwise(confirm.requestSeqNum, [this, confirm] {
        m_confirmationWaits = false;
        accept(confirm, {});
    });
    m_confirmationWaits = true;
}

void Discovery::accept(const h225::GatekeeperConfirm& confirm, std::span<const uint8_t> octets) {
    const RasSecurity::Verdict verdict = m_ras.security.agree(m_ras.client, confirm, octets);
    if (verdict == RasSecurity::Verdict::UNUSABLE)
        return m_ras.transactions.refuseAnswer(confirm.requestSeqNum);
    if (verdict == RasSecurity::Verdict::WRONG_KEYS)
        return unlessProvenOtherwise(confirm.requestSeqNum, [this] { onWrongKeys(); });
    m_wrongKeys = 0;
    if (setting<eDATA_GCFIPADDRREPORT>())
        m_ras.local.readAddresses();
    if (!isSeenFromOwnPort(confirm)) {
        m_ras.login.endBackgroundWait();  // its screen makes way for this reason
        m_ras.dialogue.showText(TEXT_NAPT_ERROR);
        return m_ras.after(NAPT_ERROR_SHOWN, [this] {
            m_ras.dialogue.removeStatus();
            m_ras.failover.RASDiscoveryFailed(rejectionFor(RAS_PORT_MISMATCH));
        });
    }
    if (m_ras.login.giveWay())
        return;
    m_ras.server.tls = verdict == RasSecurity::Verdict::AGREED_ON_TLS;
    goOnToRegister(confirm);
}

// Behind a NAT the phone names the address that the server sees. One that also changes the port is of no use, but may
// leave that of the next attempt alone.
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
    if (++m_wrongKeys < KEY_EXCHANGES_TRIED)
        return m_ras.after(PAUSE_AFTER_WRONG_KEYS, [this] { registerWithGK(); });
    m_wrongKeys = 0;
    m_ras.dialogue.onRejected();
    m_ras.login.onWrongPassword(UserLogin::Refusal::OF_ANYBODY);
}

void Discovery::followRedirection(const CDSIPAddress& address) {
    if (!m_ras.server.tts() && !address.IsEmpty() && address != m_ras.server.address)
        m_ras.search.ReceivedLoadBalancedServerAddress(address);
}

void Discovery::goOnToRegister(const h225::GatekeeperConfirm& confirm) {
    if (allRefuse())
        m_ras.login.endBackgroundWait();  // behind the screen that says so
    m_refusals = 0;
    m_ras.cancelActiveOperations();  // among them a refusal that has proved nothing
    RASGkInfo& server = m_ras.server;
    const AddressAndPort named = addressOf(confirm.rasAddress);
    m_ras.channel.closeOldChannel();
    server.takeFeatures(confirm.featureSet);
    followRedirection(named.address);
    m_ras.search.admitCurrentServer();
    if (server.tts())
        m_ras.local.chooseTTSLocalPort(server.tls && server.ttsTls() ? TTS_TLS_PORT : TTS_PORT);
    else if (confirm.alternateGatekeeper && !m_ras.channel.hasLinkFailed())
        m_ras.search.ReceivedGatekeeperList(*confirm.alternateGatekeeper);

    m_confirmed = server.address;
    m_ras.state = CURRENT_STATE_GCF_DONE;
    m_ras.notices.removeProgress();
    m_ras.failover.Discovered();
    VPNNotifyRAS(RegistrationNews::SERVER_REACHED);
    if (server.tls) {
        server.signallingAddress = named.address;
        server.signallingPort = named.port;
        return m_ras.connections.connect();  // the request goes through it
    }
    if (server.tts())
        m_ras.link.listen();
    m_ras.registration.sendRRQ();
}

// Anybody can answer in the server's name, but then the server itself answers too. What it has confirmed nobody takes
// back who proves no more.
void Discovery::unlessProvenOtherwise(uint16_t sequenceNumber, std::function<void()> act) {
    m_ras.transactions.refuseAnswer(sequenceNumber);
    if (!m_confirmationWaits)
        m_ras.after(FOR_A_PROVEN_ANSWER, std::move(act));
}

void Discovery::processGRJ(const h225::GatekeeperReject& reject) {
    if (!RasSecurity::needsProof(m_ras.client))
        return onRefused(reject.rejectReason);
    unlessProvenOtherwise(reject.requestSeqNum, [this, reason = reject.rejectReason] { onRefused(reason); });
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
        m_ras.security.forgetSessions();
    m_ras.failover.RASDiscoveryFailed(rejection);
}
