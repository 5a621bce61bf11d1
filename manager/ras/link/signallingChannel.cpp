/*
 * Keeps one Q.931 call object and moves it from connection to connection. setUp() sends the Setup
 * message, and handle() marks the channel active when the server connects the call, which opens
 * the way for sendInformation(). close() detaches the socket but keeps the call's data, so that
 * resume() can go on without a new Setup. One mutex guards the call, the socket, the session and
 * the sequence number, and the private send() relies on its caller to hold it.
 */
#include "manager/ras/link/signallingChannel.h"

#include <algorithm>
#include <mutex>

#include "core/log/eventLog.h"
#include "core/log/rateLimitedLog.h"

namespace {

constexpr Q931TimeLimits TIME_LIMITS{.initiated = 20, .proceeding = 20, .delivered = 30};

// Sets the version and the node of the UUID. The node is the phone's address.
void setVersionAndNode(h225::GloballyUniqueID& identifier, const CDSIPAddress& local) {
    // Octet 6 of a UUID carries the version in its upper half, so 0x10 means version 1. Octets 12
    // to 15 are the last four of the node. An IPv4 address is taken from the end of the address
    // bytes, an IPv6 address contributes its first four octets.
    constexpr size_t VERSION = 6, ADDRESS = 12, ADDRESS_OCTETS = 4;
    identifier[VERSION] = 0x10;
    const IPv6Bytes& address = local.GetBytes();
    std::copy_n(local.GetIPv4() != 0 ? address.end() - ADDRESS_OCTETS : address.begin(), ADDRESS_OCTETS,
                identifier.begin() + ADDRESS);
}

}  // namespace

// The library keeps callbacks that point to this object, so the channel must live as long as the
// library is used. An expired timer only posts SETUP_TIMEOUT with its number to "tPTunnel". There
// is a single timer, so each start returns the same identifier, 1, and stop ignores its argument.
SignallingChannel::SignallingChannel() {
    const auto start = [this](Q931Call&, uint32_t number, int seconds) {
        m_timer.start(std::chrono::seconds(seconds), TASK_PTUNNEL, SETUP_TIMEOUT, number);
        return 1;
    };
    q931_init_library({.start = start, .stop = [this](int) { m_timer.cancel(); }});
}

void SignallingChannel::setSession(std::shared_ptr<ICryptoSession> session) {
    std::lock_guard lock(m_mutex);
    m_session = std::move(session);
}

std::shared_ptr<ICryptoSession> SignallingChannel::session() const {
    std::lock_guard lock(m_mutex);
    return m_session;
}

void SignallingChannel::resetSequence() {
    std::lock_guard lock(m_mutex);
    m_sequence = 0;
}

bool SignallingChannel::setUp(std::shared_ptr<CCcmsSocket> socket, const CDSIPAddress& local, h225::FastStart offer,
                              std::optional<TtsAnnouncement> tts) {
    std::lock_guard lock(m_mutex);
    m_socket = std::move(socket);
    m_active = false;
    if (!q931_init_call_object(m_call))
        return false;
    m_call.timeLimits = TIME_LIMITS;
    // Must come after q931_init_call_object() and before fillSetup(), which reads the call.
    setVersionAndNode(m_call.callIdentifier, local);
    Q931Message message;
    q931_user_request(m_call, Q931Request::SETUP, message);
    fillSetup(message, m_call, std::move(offer), tts);
    return send(std::move(message));
}

// Sets the state directly, because no Setup and Connect are exchanged on the new connection. The
// call identifier and the sequence number carry on from before.
void SignallingChannel::resume(std::shared_ptr<CCcmsSocket> socket) {
    std::lock_guard lock(m_mutex);
    m_socket = std::move(socket);
    m_call.state = Q931State::ACTIVE;
    m_active = true;
}

void SignallingChannel::close() {
    std::lock_guard lock(m_mutex);
    m_socket.reset();
    m_active = false;
    // In the idle state, handle() rejects messages that still arrive from the old connection.
    m_call.state = Q931State::IDLE;
    m_call.timer = 0;
    m_timer.cancel();
}

bool SignallingChannel::sendInformation(OctetView payload, H225Q931CallControl::Payload kind) {
    std::lock_guard lock(m_mutex);
    Q931Message message;
    // m_active comes first: send() uses m_socket without a check, and close() clears both. A
    // message that is stopped here uses up no sequence number.
    return m_active && q931_user_request(m_call, Q931Request::INFORMATION, message) == stackSuccess &&
           fillInformation(message, payload, kind, m_session.get()) && send(std::move(message));
}

void SignallingChannel::refuseMedia(h225::FastStart nullChannels) {
    std::lock_guard lock(m_mutex);
    Q931Message message;
    if (q931_user_request(m_call, Q931Request::FACILITY, message) != stackSuccess)
        return;
    fillFacility(message, std::move(nullChannels));
    // If the Facility message could not be sent, the server knows nothing of the refusal, and the
    // channel stays active.
    if (send(std::move(message)))
        m_active = false;
}

// This is the only message that is not signed.
void SignallingChannel::sendReleaseComplete() {
    std::lock_guard lock(m_mutex);
    Q931Message message;
    if (!m_socket || q931_user_request(m_call, Q931Request::RELEASE_COMPLETE, message) != stackSuccess)
        return;
    fillReleaseComplete(message);
    // Bypasses send(), so it takes no number from m_sequence, and m_socket has to be checked
    // above.
    if (const auto octets = encodeQ931(std::move(message), nullptr, 0, m_socket->maxMessageLength()))
        m_socket->send(TpktKind::Q931, *octets);
}

// The number returns to 0 after 4294967294, so UINT32_MAX itself is not sent. A number is used up
// even if the encoding fails.
bool SignallingChannel::send(Q931Message message) {
    if (m_sequence == UINT32_MAX)
        m_sequence = 0;
    const auto type = static_cast<unsigned>(message.type);
    const auto octets = encodeQ931(std::move(message), m_session.get(), m_sequence++, m_socket->maxMessageLength());
    if (!octets)
        logWarning("The Q.931 message %#x cannot be encoded or signed", type);
    return octets && m_socket->send(TpktKind::Q931, *octets);
}

Q931Indication SignallingChannel::handle(const Q931Message& message) {
    std::lock_guard lock(m_mutex);
    // Read before q931_proc_message(), which can change the state.
    const bool hasCall = m_call.state != Q931State::IDLE;
    const Q931Indication indication = q931_proc_message(m_call, message);
    const bool connects = indication == Q931Indication::CONNECT || indication == Q931Indication::CONNECT_ACKNOWLEDGE;
    const bool hasConnectBody = message.userInformation && std::holds_alternative<h225::Connect_UUIE>(
                                                               message.userInformation->h323_uu_pdu.h323_message_body);
    // A Connect is accepted only once, and only with a Connect body. After refuseMedia() has
    // cleared m_active, the next one is accepted again. A Connect Acknowledge with such a body
    // counts as a Connect.
    if (!hasCall || (connects && (m_active || !hasConnectBody))) {
        static RateLimitedLog log;
        log.warn("The call server's Q.931 message %#x does not fit the channel's state",
                 static_cast<unsigned>(message.type));
        return Q931Indication::NONE;
    }
    if (!connects)
        return indication;
    m_active = true;
    return Q931Indication::CONNECT;
}

bool SignallingChannel::isSetupOverdue(uint32_t timerNumber) {
    std::lock_guard lock(m_mutex);
    // The library handles the expiry even if the channel is active. m_active then only makes the
    // answer false.
    return q931_timer_expired(m_call, timerNumber) && !m_active;
}
