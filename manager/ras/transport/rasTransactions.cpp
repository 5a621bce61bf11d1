#include "manager/ras/transport/rasTransactions.h"

#include <algorithm>

#include "core/log/eventLog.h"
#include "manager/ras/registration/pauses.h"
#include "manager/ras/registration/rasEndpoint.h"
#include "manager/ras/transport/integrityToken.h"
#include "manager/ras/transport/rasTrace.h"

using namespace std::chrono_literals;

namespace {

constexpr uint16_t FIRST_SEQUENCE_NUMBER = 2;

template <class Message>
uint16_t typeOf() {
    return asn1::alternativeOf(h225::RasMessage(Message{}));
}

// Returns a pointer to the message's sequence number, or nullptr if this type of message has none.
template <class Message>
auto* sequenceNumberOf(Message& message) {
    using Result = std::conditional_t<std::is_const_v<Message>, const uint16_t*, uint16_t*>;
    return std::visit(
        [](auto& content) -> Result {
            if constexpr (requires { content.requestSeqNum; })
                return &content.requestSeqNum;
            else
                return nullptr;
        },
        message);
}

template <class... Messages>
bool isAnyOf(const h225::RasMessage& message) {
    return (std::holds_alternative<Messages>(message) || ...);
}

}  // namespace

uint16_t RasTransactions::nextSequenceNumber() {
    m_sequenceNumber = m_sequenceNumber == UINT16_MAX ? FIRST_SEQUENCE_NUMBER : m_sequenceNumber + 1;
    return m_sequenceNumber;
}

bool RasTransactions::sendRASMsg(RasRequestCode code, h225::RasMessage request, RequestOptions options) {
    RasResult opened;
    if (!m_ras.security.session() || ras_user_request(m_context, code, nextSequenceNumber(), *this, opened))
        return false;
    *sequenceNumberOf(request) = opened.sequenceNumber;
    *opened.request = std::move(request);

    OpenRequest& open = m_open.try_emplace(asn1::alternativeOf(*opened.request), m_ras.scheduler).first->second;
    open.sequenceNumber = opened.sequenceNumber;
    open.usesUdp = usesUdp(*opened.request);
    open.startTime = m_ras.scheduler.now();
    open.options = std::move(options);
    return transmit(*opened.request, open.options);
}

bool RasTransactions::sendUCF(uint16_t sequenceNumber) {
    h225::RasMessage confirm = h225::UnregistrationConfirm{.requestSeqNum = sequenceNumber};
    return transmit(confirm, {});
}

void RasTransactions::cancelRASRequests() {
    ras_release_requests(m_context);
}

// The protocol stack also starts the timer of a request when it is first encoded.
std::optional<std::vector<uint8_t>> RasTransactions::encode(h225::RasMessage& message) {
    std::vector<uint8_t> octets;
    if (ras_build_message(m_context, message, octets) != stackSuccess)
        return std::nullopt;
    const bool isSigned = m_ras.security.isEkeSession() && m_ras.client.isNamed() &&
                          !isAnyOf<h225::GatekeeperRequest, h225::UnregistrationConfirm>(message);
    return isSigned ? encodeWithIcv(message, *m_ras.security.session()) : octets;
}

// With TLS, only messages that may be sent without a connection use UDP. A full registration request never does, since
// it contains the password.
bool RasTransactions::usesUdp(const h225::RasMessage& message) const {
    if (!m_ras.server.tls || isAnyOf<h225::GatekeeperRequest, h225::AdmissionRequest>(message) ||
        (isAnyOf<h225::UnregistrationRequest>(message) && !m_ras.link.hasConnection()))
        return true;
    const auto* registration = std::get_if<h225::RegistrationRequest>(&message);
    return registration && registration->keepAlive == true && m_ras.server.ttsTls();
}

bool RasTransactions::transmit(h225::RasMessage& message, const RequestOptions& options) {
    const std::optional<std::vector<uint8_t>> octets = encode(message);
    if (!octets) {
        logFailure("ERROR: RAS : message of kind %d cannot be built", asn1::alternativeOf(message));
        return false;
    }
    trace(Sender::PHONE, message);
    if (!usesUdp(message))
        return m_ras.link.sendRas(*octets);
    bool sent = false;
    for (const CDSIPAddress& server : options.servers.empty() ? std::vector{m_ras.server.address} : options.servers)
        sent |= m_ras.port.send(*octets, server, RASGkInfo::rasPort());
    return sent;
}

void RasTransactions::startTimer(RasOpenRequest& request) {
    OpenRequest& open = m_open.at(request.messageType);
    const std::chrono::seconds usual(request.timeout);
    open.cookie = request.cookie;
    awaitUntil(
        m_ras.scheduler.now() + (open.options.timeout ? open.options.timeout(usual, request.retriesLeft) : usual),
        open);
}

void RasTransactions::awaitUntil(Scheduler::Clock::time_point deadline, OpenRequest& open) {
    open.deadline = deadline;
    open.timer.start(deadline - m_ras.scheduler.now(), [this, &open] { onTimeout(open); });
}

void RasTransactions::stopTimer(const RasOpenRequest& request) {
    if (OpenRequest& open = m_open.at(request.messageType); open.cookie == request.cookie)
        open.timer.cancel();
}

void RasTransactions::onTimeout(OpenRequest& open) {
    RasResult result;
    if (ras_timer_expired(m_context, open.cookie, result) != stackSuccess)
        return;
    const RequestOptions options = open.options;  // a copy, since its functions may send the next request of this type
    if (result.indication == rasRetriesExhausted) {
        if (options.onUnanswered)
            options.onUnanswered();
    } else if (!options.beforeRetransmission || options.beforeRetransmission()) {
        transmit(*result.request, options);
    } else {
        ras_user_request(m_context, RasRequestCode::cancel, result.sequenceNumber, *this, result);
    }
}

// The phone may have sent another request of the same type while the reply was in transit, so the reply may belong to
// the previous request. This cannot happen with admission requests. Requests sent through TLS only accept replies
// through TLS, since anyone could forge others.
bool RasTransactions::isExpected(const h225::RasMessage& reply, Origin origin) {
    const auto isValidOrigin = [&](const OpenRequest& open) { return open.usesUdp || origin == Origin::TLS; };
    const auto belongsTo = [&](uint16_t type, uint16_t olderRequests) {
        const auto open = m_open.find(type);
        return open != m_open.end() && isValidOrigin(open->second) &&
               static_cast<uint16_t>(open->second.sequenceNumber - *sequenceNumberOf(reply)) <= olderRequests;
    };
    if (const auto* progress = std::get_if<h225::RequestInProgress>(&reply)) {
        const OpenRequest* open = findOpen(progress->requestSeqNum);
        return open && isValidOrigin(*open) && (origin == Origin::TLS || mayBeDelayed(*open));
    }
    if (isAnyOf<h225::GatekeeperConfirm, h225::GatekeeperReject>(reply))
        return belongsTo(typeOf<h225::GatekeeperRequest>(), 1);
    if (isAnyOf<h225::RegistrationConfirm, h225::RegistrationReject>(reply))
        return belongsTo(typeOf<h225::RegistrationRequest>(), 1);
    if (isAnyOf<h225::AdmissionConfirm, h225::AdmissionReject>(reply))
        return belongsTo(typeOf<h225::AdmissionRequest>(), 0);
    if (isAnyOf<h225::NonStandardMessage>(reply))
        return belongsTo(typeOf<h225::NonStandardMessage>(), 1);
    return true;
}

// Returns whether the server may request more time. Usually it may do so indefinitely. But anyone could forge such a
// message: if the settings require authentication, it keeps the phone from trying other servers for at most two
// minutes.
bool RasTransactions::mayBeDelayed(const OpenRequest& open) const {
    return !RasSecurity::requiresAuthentication(m_ras.client) ||
           m_ras.scheduler.now() - open.startTime < pauses::UNAUTHENTICATED_DELAY;
}

std::optional<h225::RasMessage> RasTransactions::receive(std::span<const uint8_t> octets, Origin origin) {
    h225::RasMessage message;
    RasResult result;
    if (ras_parse_message(octets, message) != stackSuccess) {
        traceUndecodable("RAS", octets);
        logDropped("it cannot be read");
        return std::nullopt;
    }
    trace(Sender::SERVER, message);
    if (!m_ras.security.session())
        logDropped("there is no session");
    else if (!isAuthentic(message, octets, *m_ras.security.session()))
        logDropped("Security Alert - RASIncomingMsg AuthenticateICV failed");
    else if (!isExpected(message, origin) || ras_proc_message(m_context, message, result) ||
             !(result.flags & rasIndication))
        logDropped("bad seq number");
    else
        return message;
    return std::nullopt;
}

RasTransactions::OpenRequest* RasTransactions::findOpen(uint16_t sequenceNumber) {
    const auto found =
        std::ranges::find_if(m_open, [&](const auto& each) { return each.second.sequenceNumber == sequenceNumber; });
    return found == m_open.end() ? nullptr : &found->second;
}

// Keeps the original timeout. Otherwise a flood of unusable replies would prevent retransmissions.
void RasTransactions::reopenRequest(uint16_t sequenceNumber) {
    OpenRequest* open = findOpen(sequenceNumber);
    const auto deadline = open ? open->deadline : Scheduler::Clock::time_point();
    if (ras_refuse_answer(m_context, sequenceNumber) == stackSuccess && open)
        awaitUntil(deadline, *open);
}

void RasTransactions::extendWait(uint16_t sequenceNumber, std::chrono::milliseconds time) {
    if (OpenRequest* open = findOpen(sequenceNumber); open && open->timer.isRunning())
        awaitUntil(m_ras.scheduler.now() + time, *open);
}

void RasTransactions::logDropped(const char* why) {
    m_log.warn("RAS message ignored: %s", why);
}
