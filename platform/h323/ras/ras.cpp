#include "platform/h323/ras/ras.h"

#include <algorithm>
#include <optional>
#include <type_traits>

namespace {

using h225::RasMessage;

constexpr std::uint16_t requestInProgress = 26;
constexpr int retriesAfterProgress = 2;

// Time-outs and retries that H.225.0 recommends.
struct RequestKind {
    RasMessage message;
    unsigned timeout;
    int retries;  // -1 for a message that has no answer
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
            return RequestKind{h225::UnregistrationConfirm{}, 0, -1};
        case RasRequestCode::nonStandardMessage:
            return RequestKind{h225::NonStandardMessage{}, 0, -1};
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

// The request that a confirmation or a rejection answers: the two follow it among the alternatives. 0 for the others.
std::uint16_t answeredRequest(std::uint16_t messageType) {
    constexpr std::uint16_t lastAdmissionMessage = 12;
    if (messageType == 0 || messageType > lastAdmissionMessage || messageType % 3 == 1)
        return 0;
    return (messageType - 1) / 3 * 3 + 1;
}

}  // namespace

RasContext::Entries::iterator RasContext::find(std::uint16_t messageType, std::uint16_t sequenceNumber) {
    return std::ranges::find_if(m_entries, [&](const Entry& entry) {
        return entry.request.sequenceNumber == sequenceNumber &&
               (messageType == 0 || entry.request.messageType == messageType);
    });
}

void RasContext::close(Entries::iterator entry) {
    if (entry->timed)
        entry->user->stopTimer(entry->request);
    m_entries.erase(entry);
}

StackStatus ras_user_request(RasContext& context, RasRequestCode code, std::uint16_t sequenceNumber,
                             RasUserServices& user, RasResult& result) {
    result = {.sequenceNumber = sequenceNumber};
    const std::lock_guard lock(context.m_mutex);
    if (code == RasRequestCode::cancel) {
        if (const auto entry = context.find(0, sequenceNumber); entry != context.m_entries.end())
            context.close(entry);
        return stackSuccess;
    }

    const auto kind = requestKind(code);
    if (!kind || sequenceNumber == 0)
        return stackUnknownRequest;
    result.request = std::make_shared<RasMessage>(kind->message);
    std::visit(
        [&](auto& content) {
            if constexpr (requires { content.requestSeqNum; })
                content.requestSeqNum = sequenceNumber;
        },
        *result.request);
    result.flags = rasSend;
    if (kind->retries < 0)
        return stackSuccess;

    const std::uint16_t messageType = asn1::placeOf(*result.request);
    const auto former = std::ranges::find_if(context.m_entries, [&](const RasContext::Entry& entry) {
        return entry.request.messageType == messageType && entry.user == &user;
    });
    if (former != context.m_entries.end())
        context.close(former);
    context.m_entries.push_back({.request = {.cookie = ++context.m_lastCookie,
                                             .messageType = messageType,
                                             .sequenceNumber = sequenceNumber,
                                             .timeout = kind->timeout,
                                             .retriesLeft = kind->retries,
                                             .message = result.request},
                                 .user = &user,
                                 .timed = false});
    return stackSuccess;
}

StackStatus ras_build_message(RasContext& context, const RasMessage& message, std::vector<std::uint8_t>& encoded) {
    if (const StackStatus status = asn1_encode_pdu(message, encoded); status != stackSuccess)
        return status;
    const std::lock_guard lock(context.m_mutex);
    const auto entry = context.find(asn1::placeOf(message), sequenceNumberOf(message));
    if (entry == context.m_entries.end() || entry->timed)
        return stackSuccess;
    // A keep-alive has until the registration it prolongs runs out.
    if (const auto* registration = std::get_if<h225::RegistrationRequest>(&message))
        if (registration->keepAlive.value_or(false) && registration->timeToLive)
            entry->request.timeout = *registration->timeToLive;
    entry->timed = true;
    entry->user->startTimer(entry->request);
    return stackSuccess;
}

StackStatus ras_parse_message(std::span<const std::uint8_t> encoded, RasMessage& message) {
    return asn1_decode_pdu(encoded, message);
}

StackStatus ras_proc_message(RasContext& context, const RasMessage& message, RasResult& result) {
    const std::uint16_t messageType = asn1::placeOf(message);
    const std::uint16_t request = answeredRequest(messageType);
    result = {.sequenceNumber = sequenceNumberOf(message)};
    if (request == 0 && messageType != requestInProgress) {
        result.flags = rasIndication;
        result.indication = messageType;
        return stackSuccess;
    }

    const std::lock_guard lock(context.m_mutex);
    const auto entry = context.find(request, result.sequenceNumber);
    if (entry == context.m_entries.end())
        return stackSuccess;
    result.flags = rasIndication;
    result.indication = messageType;
    result.request = entry->request.message;
    if (messageType == requestInProgress) {
        entry->request.retriesLeft = retriesAfterProgress;
        return stackSuccess;
    }
    result.flags |= rasRelease;
    context.close(entry);
    return stackSuccess;
}

StackStatus ras_timer_expired(RasContext& context, std::uint32_t cookie, RasResult& result) {
    result = {};
    const std::lock_guard lock(context.m_mutex);
    const auto entry = std::ranges::find_if(
        context.m_entries, [&](const RasContext::Entry& open) { return open.timed && open.request.cookie == cookie; });
    if (entry == context.m_entries.end())
        return stackUnknownTimer;
    result.sequenceNumber = entry->request.sequenceNumber;
    result.request = entry->request.message;
    if (entry->request.retriesLeft <= 0) {
        result.flags = rasIndication | rasRelease;
        result.indication = rasRetriesExhausted;
        context.close(entry);
        return stackSuccess;
    }
    result.flags = rasIndication | rasSend;
    result.indication = rasRetransmit;
    --entry->request.retriesLeft;
    entry->user->startTimer(entry->request);
    return stackSuccess;
}

std::size_t ras_release_requests(RasContext& context) {
    const std::lock_guard lock(context.m_mutex);
    const std::size_t count = context.m_entries.size();
    while (!context.m_entries.empty())
        context.close(context.m_entries.begin());
    return count;
}
