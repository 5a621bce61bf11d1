/*
 * Holds the current connection and at most one further socket that the server has opened, and
 * moves the one signalling channel between them. Connections are opened through
 * replaceConnection(), which closes the previous one first. Timers do not act themselves: they
 * post messages to "tPTunnel", whose handlers take the lock and check the state again, because the
 * connection may have changed meanwhile. The lock is taken again by nested calls, so it has to be
 * recursive.
 */
#include "manager/ras/link/signallingLink.h"

#include <mutex>

#include "application/53xx/phone/callMgr.h"
#include "core/log/eventLog.h"
#include "core/log/rateLimitedLog.h"
#include "manager/ras/h323Control.h"
#include "manager/ras/link/serverConnection.h"
#include "manager/ras/link/ttsListener.h"
#include "manager/ras/media/h245CallControl.h"
#include "manager/ras/rasComm.h"
#include "platform/lifetime/neverDestroyed.h"

namespace {

using OpenedBy = ServerConnection::OpenedBy;

// TCP retransmits with exponential backoff: five times take six seconds in an office, and longer on a slow line.
constexpr int MAX_RETRANSMISSIONS = 5;
// If five retransmissions take six seconds, the check after 5 seconds still finds fewer, and the
// one after 10 seconds finds the failure.
constexpr auto ACKNOWLEDGEMENT_POLL_INTERVAL = 5s;

// The connections are used under the lock `libUserServices`. The channel and the timers need no lock.
struct Link {
    // Outlives the connections, which get it by reference. That is what lets a call continue on
    // another connection.
    SignallingChannel channel;
    std::shared_ptr<ServerConnection> connection;
    IncomingConnection second;
    MessageTimer callPoll;         // runs while the server's certificate is invalid and there is a call
    MessageTimer acknowledgement;  // runs until the server has acknowledged all data
};

// The first use constructs the channel, which registers its callbacks with the Q.931 library. The
// object is not destroyed, so these pointers stay valid.
Link& link() {
    static NeverDestroyed<Link> only;
    return *only;
}

CRASComm& registration() {
    return *CRASComm::getInstance();
}

// Returns nullptr if there is none. The caller must hold the lock.
std::shared_ptr<ServerConnection> currentConnection() {
    // A connection that has been closed by fail() stays in the link until it is replaced, so a
    // pointer alone does not prove that one is open.
    const std::shared_ptr<ServerConnection>& connection = link().connection;
    return connection && !connection->isClosed() ? connection : nullptr;
}

// Returns a shared pointer, so that sendRasOverTls() can block in send() without the lock while
// the socket stays alive.
std::shared_ptr<CCcmsSocket> currentSocket() {
    const auto lock = registration().lock();
    return link().connection ? link().connection->socket() : nullptr;
}

void awaitAcknowledgement() {
    link().acknowledgement.start(ACKNOWLEDGEMENT_POLL_INTERVAL, TASK_PTUNNEL, ACKNOWLEDGEMENT_DUE);
}

// The caller must hold the lock. The poll is cancelled because it concerns the certificate of this
// connection and must not close its successor. Returns true if a channel was lost with the
// connection.
bool closeConnection() {
    link().callPoll.cancel();
    const std::shared_ptr<ServerConnection> closing = std::exchange(link().connection, nullptr);
    return closing && closing->close();
}

// The caller must hold the lock. Both connections use the same channel, so the old one is closed
// before the new one starts. The link is updated before start(), so that it already names the new
// connection when the task begins to run.
void replaceConnection(OpenedBy openedBy, IncomingConnection incoming = {}) {
    closeConnection();
    ConnectionParameters parameters = registration().connectionParameters();
    // The phone has to check the certificate of the server that has connected, which need not be
    // the one in the parameters.
    if (incoming.socket)
        parameters.server = incoming.peer;
    const auto connection = std::make_shared<ServerConnection>(link().channel, openedBy, std::move(parameters));
    link().connection = connection;
    connection->start(std::move(incoming.socket));
}

// Returns why the connection is refused, or nullptr if it is accepted.
const char* reasonToRefuse(const IncomingConnection& incoming) {
    if (incoming.onTlsPort != registration().connectionParameters().tls)
        return "wrong port";
    if (!registration().admitsConnectionFrom(incoming.peer))
        return "the phone is not registered there";
    // The two are the current connection and the waiting socket. The place is free again after
    // accept2ndConnect() or dropSecondSocket().
    return link().second.socket ? "there are two already" : nullptr;
}

// The server opens the connection right after it has confirmed the registration. "tReceive" may not have read the
// confirmation yet.
void awaitConfirmation() {
    constexpr std::chrono::milliseconds TIMEOUT{1000}, POLL_INTERVAL{10};
    const Deadline end(TIMEOUT);
    // Checks about every 10 ms, at most for a second, and stops early if the delay fails.
    // handleIncoming() calls this before it takes the lock, so that the wait holds up nobody else.
    while (registration().state() == CURRENT_STATE_GCF_DONE && !end.passed() && taskDelay(POLL_INTERVAL) == 0) {
    }
}

void handleIncoming(IncomingConnection incoming) {
    awaitConfirmation();
    const auto lock = registration().lock();
    // Copied because `incoming` is moved from before the last use of the address.
    const CDSIPAddress peer = incoming.peer;
    if (const char* reason = reasonToRefuse(incoming)) {
        static RateLimitedLog log;
        return log.warn("Refused a signalling connection from %s: %s", peer.c_str(), reason);
    }
    // A connection that the phone has opened is simply replaced. If the server has opened the
    // current one, the new socket waits unread until accept2ndConnect() or dropSecondSocket()
    // decides about it.
    if (const auto first = currentConnection(); first && first->openedBy() != OpenedBy::phone) {
        link().second = std::move(incoming);
        return registration().onSecondConnection(peer);
    }
    const bool resumes = registration().onFirstConnection(peer);
    replaceConnection(resumes ? OpenedBy::serverResuming : OpenedBy::server, std::move(incoming));
}

}  // namespace

void openTCPconnect() {
    const auto lock = registration().lock();
    replaceConnection(OpenedBy::phone);
}

void listenTCPconnect() {
    const auto lock = registration().lock();
    startTtsListener(handleIncoming);
}

void accept2ndConnect(bool withSetup) {
    const auto lock = registration().lock();
    // The exchange empties the waiting place before the connection starts, so that the server can
    // open another one.
    if (link().second.socket)
        replaceConnection(withSetup ? OpenedBy::server : OpenedBy::serverResuming, std::exchange(link().second, {}));
}

void dropSecondSocket() {
    const auto lock = registration().lock();
    link().second = {};
}

bool hasSignallingConnection() {
    const auto lock = registration().lock();
    return currentConnection() != nullptr;
}

bool sendRasOverTls(std::span<const uint8_t> message) {
    const std::shared_ptr<CCcmsSocket> socket = currentSocket();
    return socket && !socket->isPlainTcp() && socket->send(TpktKind::Ras, message);
}

void applyTCPKeepAlive(const LinkKeepAlive& keepAlive) {
    if (const std::shared_ptr<CCcmsSocket> socket = currentSocket())
        socket->applyTCPKeepAlive(keepAlive);
}

void SetTOS() {
    if (const std::shared_ptr<CCcmsSocket> socket = currentSocket())
        socket->SetTOS();
}

void onSetupTimeout(uint32_t timerNumber) {
    const auto lock = registration().lock();
    const auto connection = currentConnection();
    // The message may have been queued before the connection was closed or connected. An outdated
    // one ends here.
    if (!connection || !link().channel.isSetupOverdue(timerNumber))
        return;
    logWarning("The call server does not answer the Setup");
    connection->fail(DisconnectReason::broken);
}

void onServerCertificateInvalid() {
    const auto lock = registration().lock();
    // During a call, the same message is posted again after two seconds, until the phone is idle
    // or closeConnection() cancels the timer.
    if (!CCallMgr::calls().AllCallsIdle())
        return link().callPoll.start(2s, TASK_PTUNNEL, SERVER_CERTIFICATE_INVALID);
    if (closeConnection())
        registration().certNoLongerValid();
}

// TCP itself only gives up after the keep-alive timeout. That is too long for a user who has pressed a key and is
// waiting for a reaction.
void onAcknowledgementDue() {
    const auto lock = registration().lock();
    const auto connection = currentConnection();
    const std::shared_ptr<CCcmsSocket> socket = currentSocket();
    const std::optional<int> repeats = socket ? socket->unacknowledgedRetransmits() : std::nullopt;
    // Without a value there is nothing left to watch, and the polling ends. sendInfoMsg() starts
    // it again.
    if (!connection || !repeats)
        return;
    // During a call the polling goes on, so a dead connection is closed at the first check after
    // the call. Three retransmissions on an idle phone also just lead to another check.
    if (*repeats < MAX_RETRANSMISSIONS || !CCallMgr::calls().AllCallsIdle() || CCallMgr::isOffHookInCall())
        return awaitAcknowledgement();
    logWarning("The call server does not acknowledge the phone's messages");
    connection->fail(DisconnectReason::broken);
}

void H225Q931CallControl::initialize() {
    // The connection is closed first, so that no stimuli on the old channel can take the number 0.
    closeSignalingChannel();
    link().channel.resetSequence();
}

void H225Q931CallControl::setCryptoSession(std::shared_ptr<ICryptoSession> session) {
    // Media control and signalling must use the same session, so both get it here.
    H245CallControl::setCryptoSession(session);
    link().channel.setSession(std::move(session));
}

bool H225Q931CallControl::sendInfoMsg(std::span<const uint8_t> payload, Payload kind) {
    if (H323Control::getInstance()->isInFailover(false) || !link().channel.sendInformation(payload, kind))
        return false;
    // A running timer is not restarted. Otherwise a user who presses a key every two seconds would
    // postpone the check of five seconds again and again.
    if (!link().acknowledgement.isRunning())
        awaitAcknowledgement();
    return true;
}

void H225Q931CallControl::sendReleaseComplete() {
    // Held across both steps, so that no other task can replace the connection between the message
    // and the closing.
    const auto lock = registration().lock();
    link().channel.sendReleaseComplete();
    closeSignalingChannel();
}

void H225Q931CallControl::closeSignalingChannel() {
    const auto lock = registration().lock();
    dropSecondSocket();
    closeConnection();
}
