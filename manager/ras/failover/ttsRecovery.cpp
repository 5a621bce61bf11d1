// The part of ChannelRecovery for servers with "TTS" (time to service), which open the connection to the phone.
//
// With these, the registration survives the loss of its channel. The phone looks for its server at all of the server's
// addresses: with admission requests if the user needs a channel, otherwise with keep-alives. It registers again only
// when the search time has expired.
#include <utility>

#include "core/log/eventLog.h"
#include "manager/ras/failover/channelRecovery.h"
#include "manager/ras/registration/pauses.h"
#include "manager/ras/registration/rasEndpoint.h"

using namespace std::chrono_literals;
using Next = ServerSearch::Next;
using Advance = GKAgent::Advance;

void ChannelRecovery::CSChannelREquesting() {
    if (!m_ras.isRegistered() || m_state == State::ACTIVE || m_state == State::ACCEPTED)
        return;
    m_ras.keepAlive.stopKeepAlive();
    if (m_state == State::SEARCHING)
        m_ras.keepAlive.startShortKeepAlive();
    m_state = State::AWAITED;
    m_bARQcondition = true;
    setServiceStat(ServiceState::REGISTERED);
    sendARQ(AddressWindow::FROM_CURRENT);
}

void ChannelRecovery::sendARQ(AddressWindow window) {
    ServerList* server = m_ras.search.servers().currentList();
    if (!m_bARQcondition || !server)
        return;
    if (window == AddressWindow::NEXT)
        server->advanceARQWindow();
    else
        server->startARQWindow();
    m_ras.admission.sendARQ(server->getARQAddresses());
}

void ChannelRecovery::AdmissionConfirmed(bool sameServer) {
    if (sameServer) {
        m_state = State::AWAITED;
        return;
    }
    m_bARQcondition = false;
    m_ras.search.restartPSTIfPrimary();
    m_state = State::NONE;
    m_ras.search.registerWithPrimary();
}

void ChannelRecovery::AdmissionFailed(h225::AdmissionRejectReason reason, bool sameServer) {
    ServerSearch& search = m_ras.search;
    if (!sameServer) {  // another server has this address now, but the phone's server may still have its others
        if (search.primarySearchTime.isOver())
            search.primarySearchTime.restart();
        return m_admissionRetry.start(1s, [this] { sendARQ(AddressWindow::NEXT); });
    }
    search.timeForCurrentServer().restart();
    if (reason == h225::AdmissionRejectReason::resourceUnavailable)
        return m_admissionRetry.start(pauses::BUSY_SERVER, [this] { sendARQ(AddressWindow::NEXT); });

    m_bARQcondition = false;
    m_state = State::NONE;
    m_ras.transactions.cancelRASRequests();
    if (reason != h225::AdmissionRejectReason::callerNotRegistered) {
        search.servers().MoveToNextAddress(Advance::TO_NEXT_SERVER);
        search.registerWithCurrent();
    } else if (!m_ras.phone.isCallActive()) {
        search.registerWithPrimary();
    }
}

void ChannelRecovery::onAdmissionTimeout() {
    if (!ARQMsgTimeout() && !m_releasedByServer)
        sendARQ(AddressWindow::NEXT);
}

bool ChannelRecovery::ARQMsgTimeout() {
    if (!m_ras.search.timeForCurrentServer().isOver())
        return false;
    m_state = State::AWAITED;
    onSearchTimeout();
    return true;
}

void ChannelRecovery::onSearchTimeout() {
    ServerSearch& search = m_ras.search;
    m_bARQcondition = false;
    if (m_ras.phone.isCallActive())
        return search.startKeepaliveAtNextAddress(Advance::WITHIN_SERVER);
    if (!search.IsCurrentServerPrimary())
        return returnToPrimary();
    search.primarySearchTime.restart();
    m_state = State::NONE;
    search.NextRegistration(Next::IN_TURN);
}

void ChannelRecovery::returnToPrimary() {
    logWarning("PMT Timer Expired");
    m_ras.search.otherSearchTime.clear();
    m_ras.search.primarySearchTime.restart();
    m_state = State::NONE;
    m_ras.search.servers().clearAllMarks();
    RasSecurity::resetSavedSession();
    m_ras.search.registerWithPrimary();
}

// During a call the keep-alives continue: registering would end the call.
bool ChannelRecovery::beforeKeepAliveRetransmission() {
    if (!m_ras.server.tts() || !m_ras.search.IsCurrentServerPrimary() || !m_ras.search.primarySearchTime.isOver() ||
        m_ras.phone.isCallActive())
        return true;
    onSearchTimeout();
    return false;
}

void ChannelRecovery::onKeepAliveTimeout() {
    ServerSearch& search = m_ras.search;
    if (m_state == State::ACTIVE || m_state == State::ACCEPTED) {  // the channel still works
        logWarning("RAS: Registration expired");
        return m_ras.keepAlive.startKeepAliveTimers();
    }
    if (m_state == State::NONE)
        return;

    const SearchTime& time = search.timeForCurrentServer();
    const bool wasSearching = m_state == State::SEARCHING;
    if (wasSearching)
        recoveringChannel = true;
    if (search.IsCurrentServerPrimary())
        m_state = State::SEARCHING;
    if (time.isOver())
        onSearchTimeout();
    else if (wasSearching)
        search.startKeepaliveAtNextAddress(Advance::ROTATE);
    else
        search.startKeepaliveAtNextAddress(time.isRunning() ? Advance::WITHIN_SERVER : Advance::TO_NEXT_SERVER);
}

void ChannelRecovery::registerAgain() {
    m_state = State::NONE;
    m_ras.search.registerWithCurrent();
}

void ChannelRecovery::RASKeepaliveFailed(RasFailure reason, bool sameServer) {
    ServerSearch& search = m_ras.search;
    const bool searching = m_state == State::SEARCHING;
    closeOldChannel();
    if ((sameServer || reason == RAS_DISCOVERY_REQUIRED) && m_ras.phone.isCallActive()) {
        m_state = State::NONE;  // registering would end the call, which continues without the server
        m_ttsChannelFailed = true;
        registerAfterTheCall();
    } else if (sameServer && (searching || reason == RAS_UNDEFINED_REASON || reason == RAS_RESOURCE_UNAVAILABLE)) {
        search.primarySearchTime.clear();
        if (!searching)
            search.servers().clearAllMarks();
        search.servers().selectPrimary();
        registerAgain();
    } else if (reason == RAS_DISCOVERY_REQUIRED) {
        search.primarySearchTime.restart();
        registerAgain();
    } else if (sameServer) {
        registerAgain();
    } else if (searching) {
        search.startKeepaliveAtNextAddress(Advance::TO_NEXT_SERVER);
    } else {
        search.primarySearchTime.restart();
        search.startKeepaliveAtNextAddress(Advance::WITHIN_SERVER);
    }
}

void ChannelRecovery::ServerPriorityChanged(bool sameServer) {
    ServerSearch& search = m_ras.search;
    if (sameServer) {  // the server is available, so its search time starts again
        search.primarySearchTime.restart();
        if (hasLostChannel())
            search.otherSearchTime.clear();
        else if (m_state != State::SEARCHING)
            m_state = State::AWAITED;
        return;
    }
    if (m_state == State::SEARCHING) {
        search.nextServer();
    } else {
        if (hasLostChannel())
            search.primarySearchTime.restart();
        search.servers().selectPrimary();
    }
    registerAgain();
}

void ChannelRecovery::CSChannelFailedTTS() {
    ServerSearch& search = m_ras.search;
    m_ras.connections.dropSecondConnection();
    m_ras.link.close();
    m_ras.cancelActiveOperations();
    if (m_bQkpSentFin) {
        if (!m_ras.phone.isCallActive())
            EndCallWithTts();
        return;
    }
    m_ttsChannelFailed = true;
    if (m_releasedByServer)
        return search.registerWithCurrent();

    search.timeForCurrentServer().restart();
    m_ras.keepAlive.startShortKeepAlive();
    if (m_ras.phone.isCallActive())
        return CSChannelREquesting();
    if (search.IsCurrentServerPrimary())
        return m_ras.keepAlive.sendNow();
    search.servers().clearCurrentMarks();
    search.startKeepaliveAtNextAddress(Advance::WITHIN_SERVER);
}

void ChannelRecovery::EndCallWithTts() {
    ServerSearch& search = m_ras.search;
    if (std::exchange(m_bQkpSentFin, false)) {
        m_state = State::NONE;
        search.NextRegistration(Next::FROM_MAIN);
    } else if (m_service < ServiceState::REGISTERED) {
        search.NextRegistration(Next::SAME_ADDRESS);
    } else if (!search.IsCurrentServerPrimary() && search.otherSearchTime.isOver()) {
        returnToPrimary();
    } else if (search.primarySearchTime.isOver()) {
        search.primarySearchTime.restart();
        if (ServerList* server = search.servers().currentList())
            server->moveToNextARQWindow();
        search.NextRegistration(Next::SAME_ADDRESS);
    } else {
        m_state = State::AWAITED;
        CSChannelREquesting();
    }
}
