#include "manager/ras/exchanges/parallelRas.h"

#include <algorithm>
#include <utility>

#include "core/log/eventLog.h"
#include "manager/ras/failover/storedLists.h"
#include "manager/ras/registration/pauses.h"
#include "manager/ras/registration/rasEndpoint.h"
#include "manager/ras/transport/rasTrace.h"
#include "manager/ras/transport/transportAddress.h"

using namespace std::chrono_literals;

namespace {

constexpr size_t MAX_SERVERS = 24;
constexpr int MAX_REQUESTS = 3;
constexpr auto TIMEOUT = 5s;

template <class Answer>
const Answer* answerAmong(const h225::RasMessage& message, const std::vector<uint16_t>& asked) {
    const Answer* answer = std::get_if<Answer>(&message);
    return answer && std::ranges::count(asked, answer->requestSeqNum) ? answer : nullptr;
}

}  // namespace

ParallelRAS::ParallelRAS(RasEndpoint& ras) : m_ras(ras), m_searchTimer(ras.scheduler) {}

void ParallelRAS::start() {
    if (!m_ras.discovery.openNextPort([](RasEndpoint& ras) { ras.parallelDiscovery.start(); }))
        return;
    m_ras.notices.displayLoginDiscover();
    m_ras.local.readAddresses();
    for (const CDSIPAddress& address : addressesIn(eDATA_VUMCIPADD))
        if (!address.IsEmpty() && isIPv4(address) && !find(address) && m_servers.size() < MAX_SERVERS)
            m_servers.emplace_back(address, m_ras.scheduler);
    if (m_servers.empty())
        return fail();
    m_searchTimer.start(pauses::VISITOR_SEARCH, [this] { onAllFailed(); });
    for (Candidate& server : m_servers)
        ask(server);
}

ParallelRAS::Candidate* ParallelRAS::find(const CDSIPAddress& address) {
    const auto found = std::ranges::find(m_servers, address, &Candidate::address);
    return found == m_servers.end() ? nullptr : &*found;
}

// The keys offered here are never used: an ordinary discovery with new keys follows with the first server that
// confirms.
void ParallelRAS::ask(Candidate& server) {
    if (server.requestCount++ == MAX_REQUESTS)
        return stopWaitingFor(server);
    h225::GatekeeperRequest request = m_ras.requests.ParallelGRQMsg(server.address);
    request.requestSeqNum = server.sequenceNumbers.emplace_back(m_ras.transactions.nextSequenceNumber());
    std::vector<uint8_t> octets;
    const bool hasKeys = RasSecurity().offer(m_ras.client, request);
    const h225::RasMessage message(std::move(request));
    if (hasKeys && !asn1_encode_pdu(message, octets)) {
        trace(Sender::PHONE, message);
        m_ras.port.send(octets, server.address, RASGkInfo::rasPort());
    }
    server.timer.start(TIMEOUT, [this, &server] { ask(server); });
}

void ParallelRAS::processDatagram(const CDSIPAddress& sender, std::span<const uint8_t> octets) {
    Candidate* server = find(sender);
    h225::RasMessage message;
    if (!server || !server->timer.isRunning() || ras_parse_message(octets, message) != stackSuccess)
        return m_ras.transactions.logDropped("it is no answer of a server that was asked");
    trace(Sender::SERVER, message);

    if (const auto* confirm = answerAmong<h225::GatekeeperConfirm>(message, server->sequenceNumbers)) {
        const Candidate* named = find(addressOf(confirm->rasAddress).address);
        const CDSIPAddress winner = (named ? named : server)->address;
        logInfo("Parallel discovery ended with success %s!!!", plainText(winner).c_str());
        cancel();
        m_ras.search.visit(winner);
        m_isAtFoundServer = true;
        m_ras.discovery.reregisterNextPort();
    } else if (const auto* reject = answerAmong<h225::GatekeeperReject>(message, server->sequenceNumbers)) {
        if (reject->rejectReason == h225::GatekeeperRejectReason::noVoip)
            return;
        server->hasRefused = true;
        stopWaitingFor(*server);
    } else if (const auto* progress = answerAmong<h225::RequestInProgress>(message, server->sequenceNumbers)) {
        server->requestCount = 0;
        server->timer.start(std::chrono::milliseconds(progress->delay), [this, server] { ask(*server); });
    }
}

void ParallelRAS::stopWaitingFor(Candidate& server) {
    server.timer.cancel();
    if (std::ranges::none_of(m_servers, [](const Candidate& other) { return other.timer.isRunning(); }))
        onAllFailed();
}

void ParallelRAS::onAllFailed() {
    const auto refusals = std::ranges::count(m_servers, true, &Candidate::hasRefused);
    if (refusals == 0 && m_ras.failover.UDTimerExpired())
        return;
    if (refusals == std::ssize(m_servers) || (refusals > 0 && !m_ras.login.maySilentServerKnowUser()))
        return fail();
    m_ras.phone.lookUpServers();
    cancel();  // and try again: after a power cut the network may start later than the phone
    start();
}

void ParallelRAS::fail() {
    logWarning("Parallel discovery ended with failure.");
    m_ras.login.onNoServerKnowsTheUser();
}

void ParallelRAS::cancel() {
    m_searchTimer.cancel();
    m_servers.clear();
}

void ParallelRAS::leaveFoundServer() {
    if (std::exchange(m_isAtFoundServer, false))
        m_ras.search.UserLogoff();
}
