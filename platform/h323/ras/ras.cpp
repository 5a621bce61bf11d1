#include "platform/h323/ras/ras.h"

#include <algorithm>
#include <optional>
#include <utility>

namespace {

using h225::RasMessage;

constexpr std::uint16_t requestInProgress = 26;
constexpr int retriesAfterProgress = 2;
constexpr std::uint32_t previousRequestsKept = 3;
constexpr int noAnswer = -1;  // instead of the number of retries: the message expects no answer

// Timeouts and retries as recommended by H.225.0.
struct RequestKind {
    RasMessage message;
    unsigned timeout;
    int retries;
};

std::optional<RequestKind> requestKind(RasRequestCode code) {
    switch (code) {
        case RasRequestCode::gatekeeperRequest:
            return RequestKind{h225::GatekeeperRequest{}, 5, 2};
        case RasRequestCode::registrationRequest:
        case RasRequestCode::keepAlive:
            return RequestKind{h225::RegistrationRequest{}, 3, 2};
        case RasRequestCode::unregistrationRequest:
            return RequestKind{h225::UnregistrationRequest{}, 3, 1};
        case RasRequestCode::admissionRequest:
            return RequestKind{h225::AdmissionRequest{}, 5, 2};
        case RasRequestCode::unregistrationConfirm:
            return RequestKind{h225::UnregistrationConfirm{}, 0, noAnswer};
        case RasRequestCode::nonStandardMessage:
            return RequestKind{h225::NonStandardMessage{}, 0, noAnswer};
        case RasRequestCode::cancel:
            break;
    }
    return std::nullopt;
}

std::uint16_t sequenceNumberOf(const RasMessage& message) {
    return std::visit(
        []<class Content>(const Content& content) -> std::uint16_t {
            if constexpr (requires { content.requestSeqNum; })
                return content.requestSeqNum;
            else
                return 0;
        },
        message);
}

void setSequenceNumber(RasMessage& message, std::uint16_t sequenceNumber) {
    std::visit(
        [&](auto& content) {
            if constexpr (requires { content.requestSeqNum; })
                content.requestSeqNum = sequenceNumber;
        },
        message);
}

// Returns the type of the request that this message answers, or 0. In RasMessage, each request is followed by its
// confirmation and its rejection.
std::uint16_t answeredRequest(std::uint16_t messageType) {
    constexpr std::uint16_t lastAdmissionMessage = 12;
    if (messageType == 0 || messageType > lastAdmissionMessage || messageType % 3 == 1)
        return 0;
    return (messageType - 1) / 3 * 3 + 1;
}

}  // namespace

RasContext::Entry* RasContext::findUnanswered(std::uint16_t messageType, std::uint16_t sequenceNumber) {
    const auto found = std::ranges::find_if(m_entries, [&](const Entry& entry) {
        return entry.state != State::answered && entry.request.sequenceNumber == sequenceNumber &&
               (messageType == 0 || entry.request.messageType == messageType);
    });
    return found == m_entries.end() ? nullptr : &*found;
}

void RasContext::open(RasOpenRequest request, RasUserServices& user) {
    request.cookie = ++m_lastCookie;
    const auto sameKind = [&](const Entry& entry) {
        return entry.request.messageType == request.messageType && entry.user == &user;
    };
    for (Entry& entry : m_entries)
        if (sameKind(entry) && entry.state != State::answered)
            enter(entry, State::superseded);
    std::erase_if(m_entries, [&](const Entry& entry) {
        const bool old = request.cookie - entry.request.cookie > previousRequestsKept;
        return entry.state == State::answered ? old || sameKind(entry) : old && entry.state == State::superseded;
    });
    m_entries.push_back({std::move(request), &user, State::opened});
}

// The timer runs only in the state `waiting`, and restarts when a request enters it again.
void RasContext::enter(Entry& entry, State state) {
    if (state == State::waiting)
        entry.user->startTimer(entry.request);
    else if (entry.state == State::waiting)
        entry.user->stopTimer(entry.request);
    entry.state = state;
}

// Also closes the requests that this one has superseded.
void RasContext::finish(Entry& entry, bool answered) {
    const Entry finished = entry;
    const bool kept = answered && entry.state != State::superseded;
    enter(entry, State::answered);
    std::erase_if(m_entries, [&](const Entry& other) {
        if (other.request.cookie == finished.request.cookie)
            return !kept;
        return other.request.cookie < finished.request.cookie && other.user == finished.user &&
               other.request.messageType == finished.request.messageType;
    });
}

StackStatus ras_user_request(RasContext& context, RasRequestCode code, std::uint16_t sequenceNumber,
                             RasUserServices& user, RasResult& result) {
    result = {.sequenceNumber = sequenceNumber};
    const std::lock_guard lock(context.m_mutex);
    if (code == RasRequestCode::cancel) {
        if (RasContext::Entry* entry = context.findUnanswered(0, sequenceNumber))
            context.finish(*entry, false);
        return stackSuccess;
    }

    const auto kind = requestKind(code);
    if (!kind || sequenceNumber == 0)
        return stackUnknownRequest;
    result.flags = rasSend;
    result.request = std::make_shared<RasMessage>(kind->message);
    setSequenceNumber(*result.request, sequenceNumber);
    if (kind->retries != noAnswer)
        context.open({.messageType = asn1::alternativeOf(*result.request),
                      .sequenceNumber = sequenceNumber,
                      .timeout = kind->timeout,
                      .retriesLeft = kind->retries,
                      .message = result.request},
                     user);
    return stackSuccess;
}

StackStatus ras_build_message(RasContext& context, const RasMessage& message, std::vector<std::uint8_t>& encoded) {
    if (const StackStatus status = asn1_encode_pdu(message, encoded); status != stackSuccess)
        return status;
    const std::lock_guard lock(context.m_mutex);
    RasContext::Entry* entry = context.findUnanswered(asn1::alternativeOf(message), sequenceNumberOf(message));
    if (!entry || entry->state != RasContext::State::opened)
        return stackSuccess;
    // A keep-alive may wait for its answer until the registration expires.
    if (const auto* registration = std::get_if<h225::RegistrationRequest>(&message))
        if (registration->keepAlive.value_or(false) && registration->timeToLive)
            entry->request.timeout = *registration->timeToLive;
    RasContext::enter(*entry, RasContext::State::waiting);
    return stackSuccess;
}

StackStatus ras_parse_message(std::span<const std::uint8_t> encoded, RasMessage& message) {
    return asn1_decode_pdu(encoded, message);
}

StackStatus ras_proc_message(RasContext& context, const RasMessage& message, RasResult& result) {
    const std::uint16_t messageType = asn1::alternativeOf(message);
    const std::uint16_t request = answeredRequest(messageType);
    result = {.sequenceNumber = sequenceNumberOf(message)};
    if (request == 0 && messageType != requestInProgress) {
        result.flags = rasIndication;
        result.indication = messageType;
        return stackSuccess;
    }

    const std::lock_guard lock(context.m_mutex);
    RasContext::Entry* entry = context.findUnanswered(request, result.sequenceNumber);
    if (!entry)
        return stackSuccess;
    result.flags = rasIndication;
    result.indication = messageType;
    result.request = entry->request.message;
    if (messageType == requestInProgress) {
        entry->request.retriesLeft = retriesAfterProgress;
        return stackSuccess;
    }
    result.flags |= rasRelease;
    context.finish(*entry, true);
    return stackSuccess;
}

StackStatus ras_refuse_answer(RasContext& context, std::uint16_t sequenceNumber) {
    const std::lock_guard lock(context.m_mutex);
    const auto entry = std::ranges::find_if(context.m_entries, [&](const RasContext::Entry& other) {
        return other.state == RasContext::State::answered && other.request.sequenceNumber == sequenceNumber;
    });
    if (entry == context.m_entries.end())
        return stackUnknownRequest;
    RasContext::enter(*entry, RasContext::State::waiting);
    return stackSuccess;
}

StackStatus ras_timer_expired(RasContext& context, std::uint32_t cookie, RasResult& result) {
    result = {};
    const std::lock_guard lock(context.m_mutex);
    const auto entry = std::ranges::find_if(context.m_entries, [&](const RasContext::Entry& other) {
        return other.state == RasContext::State::waiting && other.request.cookie == cookie;
    });
    if (entry == context.m_entries.end())
        return stackUnknownTimer;
    result.sequenceNumber = entry->request.sequenceNumber;
    result.request = entry->request.message;
    if (entry->request.retriesLeft <= 0) {
        result.flags = rasIndication | rasRelease;
        result.indication = rasRetriesExhausted;
        context.finish(*entry, false);
        return stackSuccess;
    }
    result.flags = rasIndication | rasSend;
    result.indication = rasRetransmit;
    --entry->request.retriesLeft;
    RasContext::enter(*entry, RasContext::State::waiting);
    return stackSuccess;
}

std::size_t ras_release_requests(RasContext& context) {
    const std::lock_guard lock(context.m_mutex);
    std::size_t count = 0;
    for (RasContext::Entry& entry : context.m_entries) {
        if (entry.state != RasContext::State::answered)
            ++count;
        RasContext::enter(entry, RasContext::State::answered);
    }
    context.m_entries.clear();
    return count;
}
