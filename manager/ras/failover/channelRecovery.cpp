#include "manager/ras/failover/channelRecovery.h"

#include <algorithm>
#include <utility>

#include "core/log/eventLog.h"
#include "manager/data/setting.h"
#include "manager/ras/registration/pauses.h"
#include "manager/ras/registration/rasEndpoint.h"

using namespace std::chrono_literals;
using Next = ServerSearch::Next;
using std::chrono::seconds;

namespace {
constexpr uint32_t MIN_PROBES = 2;
constexpr uint32_t MAX_PROBES = 127;  // the limit of TCP
}  // namespace

const char* nameOf(ChannelRecovery::State state) {
    switch (state) {
        case ChannelRecovery::State::NONE:
            return "none";
        case ChannelRecovery::State::AWAITED:
            return "awaited";
        case ChannelRecovery::State::SEARCHING:
            return "searching for the server";
        case ChannelRecovery::State::ACCEPTED:
            return "connection accepted";
        case ChannelRecovery::State::ACTIVE:
            return "active";
    }
    return "";
}

ChannelRecovery::ChannelRecovery(RasEndpoint& ras)
    : m_ras(ras), m_silenceTimer(ras.scheduler), m_waitingCallsTimer(ras.scheduler), m_admissionRetry(ras.scheduler) {}

bool ChannelRecovery::isInFailover(bool evenWithoutTts) const {
    return m_ras.server.tts() ? m_state != State::ACTIVE : evenWithoutTts && hasLostServer();
}

void ChannelRecovery::setServiceStat(ServiceState service) {
    m_service = service;
    setSetting<eDATA_SERVICESTAT>(static_cast<uint16_t>(service));
}

void ChannelRecovery::setLinkRecovery(const nsd::SignalingChannelRecovery& recovery) {
    if (const seconds time(recovery.primarySearchTime.value_or(0)); time != 0s)
        m_ras.search.primarySearchTime.setLength(time);
    if (const seconds time(recovery.periodicRegistrationTime.value_or(0)); time != 0s) {
        setSetting<eDATA_REREGISTER>(std::min<int64_t>(time / 1min, UINT16_MAX));
        m_ras.login.setPRTimer(time);
    }
    if (const std::chrono::minutes time(recovery.unnamedDiscoveryTime.value_or(0)); time != 0s)
        m_ras.failover.SetUDTimer(time);

    const auto* wanted = std::get_if<nsd::TcpKeepAlive>(&recovery.keepAlive);
    m_keepAlive = {.enabled = !(recovery.keepAlive == nsd::KeepAliveMode::disabled)};
    if (wanted && wanted->probeInterval != 0)
        m_keepAlive = {.idle = seconds(wanted->idleTime),
                       .interval = seconds(wanted->probeInterval),
                       .probes = static_cast<int>(std::clamp(wanted->probeCount + 1, MIN_PROBES, MAX_PROBES))};
    m_silenceTimeout = m_keepAlive.enabled ? m_keepAlive.idle : 0s;
    m_ras.link.applyKeepAlive(m_keepAlive);
}

void ChannelRecovery::onSearching() {
    m_movedOnAfterCall = false;
    if (!m_ras.phone.isCallActive())
        setServiceStat(ServiceState::SEARCHING);
}

void ChannelRecovery::onNewAttempt() {
    m_releasedByServer = false;
    m_admissionRetry.cancel();
}

void ChannelRecovery::Discovered() {
    m_bQkpSentFin = false;
    m_movedOnAfterCall = false;
    m_recoversDuringCalls = !m_ras.server.tts();
    m_state = State::AWAITED;
    setServiceStat(ServiceState::DISCOVERED);
}

void ChannelRecovery::Registered() {
    setServiceStat(ServiceState::REGISTERED);
}

void ChannelRecovery::onUnregistered() {
    m_state = State::NONE;
    onRegistrationLost();
}

void ChannelRecovery::onRegistrationLost() {
    if (!hasLostServer())
        m_lost = Lost::REGISTRATION;
}

bool ChannelRecovery::CallRecordMismatch(bool serverHasCall) const {
    return hasLostServer() && !serverHasCall && m_ras.phone.isCallActive();
}

void ChannelRecovery::registerAfterTheCall() {
    onRegistrationLost();
    setServiceStat(ServiceState::DISCOVERED);
    if (!m_ras.phone.isCallActive())
        m_ras.search.NextRegistration(Next::SAME_ADDRESS);
}

void ChannelRecovery::closeOldChannel() {
    m_ras.link.close();
    if (m_state == State::ACTIVE)
        onChannelLost();
}

void ChannelRecovery::RestartSignalling() {
    m_ras.connections.reset();
    m_ras.link.reset();
    if (m_state == State::ACTIVE)
        m_ras.phone.onChannelLost();
    m_ras.phone.endWaitingCalls();
    m_waitingCallsTimer.cancel();
    m_state = State::NONE;
    m_lost = Lost::NOTHING;
    m_ttsChannelFailed = recoveringChannel = false;
    m_keepAlive = {};
    m_silenceTimer.cancel();
    onNewAttempt();
    setServiceStat(ServiceState::NONE);
}

void ChannelRecovery::resetChannelState() {
    m_state = State::ACCEPTED;
    m_ttsChannelFailed = false;
    m_bARQcondition = false;
    onNewAttempt();
    m_ras.search.primarySearchTime.clear();
    m_ras.search.otherSearchTime.clear();
    setServiceStat(ServiceState::CONNECTED);
}

void ChannelRecovery::CSChannelActive() {
    if (!m_ras.isRegistered())
        return;
    m_silenceTimer.cancel();
    m_waitingCallsTimer.cancel();
    m_releasedByServer = false;
    setServiceStat(ServiceState::CONNECTED);
    if (m_state == State::ACTIVE)
        return;
    logNotice("The signalling channel is active");
    m_lost = Lost::NOTHING;
    m_ttsChannelFailed = recoveringChannel = false;
    m_state = State::ACTIVE;
    m_ras.dialogue.removeLogin();
    m_ras.phone.onChannelActive(m_ras.server.tts());
    m_ras.connections.onChannelActive();
}

// A ringing call survives a short loss of the channel. Then it ends: answering it would only end the user's current
// call, which continues without the server.
void ChannelRecovery::onChannelLost() {
    logWarning("The signalling channel is lost");
    m_state = State::AWAITED;
    m_lost = Lost::CHANNEL;
    m_ras.phone.onChannelLost();
    m_waitingCallsTimer.start(pauses::WAITING_CALLS, [this] { m_ras.phone.endWaitingCalls(); });
    m_ras.failover.onServerResponse();
    setServiceStat(ServiceState::REGISTERED);
    if (m_ras.phone.isCallActive())
        watchAudio();
    endMediaWithoutCall();
}

// The server has opened the media streams and can no longer close them. They would disturb the next call.
void ChannelRecovery::endMediaWithoutCall() {
    if (m_ras.phone.hasMediaWithoutCall())
        m_ras.link.endMedia();
}

// Without a channel, silence is the only sign that the far end has hung up.
void ChannelRecovery::watchAudio() {
    if (m_silenceTimeout == 0s)
        return;
    m_silenceTimer.start(m_silenceTimeout, [this] {
        if (m_ras.phone.checkForNewAudio())
            return watchAudio();
        m_bARQcondition = false;
        m_ras.phone.forceOnHook();
    });
}

// In any state but ACTIVE, the phone has closed the channel itself or is opening a new one.
void ChannelRecovery::CSChannelFailed() {
    if (!m_ras.isRegistered())
        return;
    if (m_state != State::ACTIVE && !m_ras.server.tts())
        return CSChannelClosedByServer();
    onChannelLost();
    recoveringChannel = true;
    m_ras.search.restartPSTIfPrimary();
    if (m_ras.server.tts())
        return CSChannelFailedTTS();

    m_ras.state = CURRENT_STATE_IDLE;
    m_ras.cancelActiveOperations();
    if (!m_ras.phone.isCallActive()) {
        m_ras.search.NextRegistration(Next::FROM_MAIN);
        m_ras.phone.resetCallAppearances();
    } else if (m_recoversDuringCalls) {
        m_ras.search.NextRegistration(Next::IN_TURN);
    }
}

void ChannelRecovery::CSChannelClosedByServer() {
    if (!m_ras.isRegistered() || m_ras.server.tts())
        return CSChannelFailed();
    const bool wasActive = m_state == State::ACTIVE;
    onChannelLost();
    if (!m_ras.phone.isCallActive())
        m_ras.phone.resetCallAppearances();
    m_ras.state = CURRENT_STATE_TCP_FAILED;
    m_ras.cancelActiveOperations();
    m_ras.link.close();
    m_ras.security.DeleteSession();
    const Rejection& closed = rejectionFor(RAS_UNKNOWN_REASON);
    logWarning("%s", closed.text);
    if (!wasActive)
        return m_ras.registration.tryNextServerLater(closed);
    m_ras.scheduleNextStep(pauses::AFTER_CLOSED_CHANNEL, [this, &closed] { m_ras.failover.RASFailure(closed); });
}

void ChannelRecovery::serverSentFin() {
    m_bQkpSentFin = !m_ras.search.IsCurrentServerPrimary();
    CSChannelFailed();
}

void ChannelRecovery::EndCall() {
    if (!hasLostServer()) {
        m_ras.phone.checkForNewAudio();  // so that the audio of this call is not taken for that of the next one
        return;
    }
    m_releasedByServer = false;
    m_silenceTimer.cancel();
    m_ras.link.endMedia();
    if (m_ras.state == CURRENT_STATE_UREG_DONE)  // the server has already ordered what happens after the call
        return;
    if (m_ras.server.tts() && (m_ttsChannelFailed || m_bQkpSentFin))
        EndCallWithTts();
    else
        EndCallWithoutTts();
}

// This may be called late, and more than once for the same call. If a server has answered meanwhile, the phone stays
// with it.
void ChannelRecovery::EndCallWithoutTts() {
    ServerSearch& search = m_ras.search;
    if (m_ras.isRegistered())
        return;
    if (!m_recoversDuringCalls)
        return search.NextRegistration(Next::IN_TURN);
    if (search.primarySearchTime.isRunning() || m_ras.state == CURRENT_STATE_GCF_DONE)
        return search.NextRegistration(Next::SAME_ADDRESS);
    search.primarySearchTime.clear();
    if (std::exchange(m_movedOnAfterCall, true))
        return;
    search.nextServer();
    search.NextRegistration(Next::SAME_ADDRESS);
}
