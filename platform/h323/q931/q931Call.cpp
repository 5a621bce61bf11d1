#include "platform/h323/q931/q931Call.h"

#include <openssl/rand.h>

#include <utility>

#include "platform/h323/identifiers.h"

namespace {
Q931TimerServices timerServices;

void stopTimer(Q931Call& call) {
    if (call.timer != 0 && timerServices.stop)
        timerServices.stop(call.timer);
    call.timer = 0;
}

int secondsIn(Q931State state, const Q931TimeLimits& limits) {
    switch (state) {
        case Q931State::INITIATED:
            return limits.initiated;
        case Q931State::PROCEEDING:
            return limits.proceeding;
        case Q931State::DELIVERED:
            return limits.delivered;
        case Q931State::IDLE:
        case Q931State::ACTIVE:
            break;
    }
    return 0;
}

void enter(Q931Call& call, Q931State state) {
    stopTimer(call);
    call.state = state;
    const int seconds = secondsIn(state, call.timeLimits);
    if (seconds > 0 && timerServices.start)
        call.timer = timerServices.start(call, ++call.timerNumber, seconds);
}

// Returns true if the call has been set up, and has not reached this state yet.
bool before(const Q931Call& call, Q931State state) {
    return call.state != Q931State::IDLE && call.state < state;
}

template <class Body>
void initMessage(Q931Message& message, Q931Type type, const Q931Call& call) {
    message.type = type;
    Body body;
    body.protocolIdentifier = identifiers::h225Version2;
    body.callIdentifier = h225::CallIdentifier{call.callIdentifier};
    message.userInformation.emplace().h323_uu_pdu.h323_message_body = std::move(body);
}
}  // namespace

void q931_init_library(Q931TimerServices services) {
    timerServices = std::move(services);
}

bool q931_init_call_object(Q931Call& call) {
    stopTimer(call);
    const std::uint32_t timerNumber = call.timerNumber;
    call = {};
    call.timerNumber = timerNumber;
    return RAND_bytes(call.callIdentifier.data(), call.callIdentifier.size()) == 1;
}

StackStatus q931_user_request(Q931Call& call, Q931Request request, Q931Message& message) {
    if (call.state == Q931State::IDLE && request != Q931Request::SETUP)
        return stackUnknownRequest;
    message = {};
    message.callReference = call.callReference;
    switch (request) {
        case Q931Request::SETUP:
            enter(call, Q931State::INITIATED);
            initMessage<h225::Setup_UUIE>(message, Q931Type::SETUP, call);
            break;
        case Q931Request::RELEASE_COMPLETE:
            enter(call, Q931State::IDLE);
            initMessage<h225::ReleaseComplete_UUIE>(message, Q931Type::RELEASE_COMPLETE, call);
            break;
        case Q931Request::FACILITY:
            initMessage<h225::Facility_UUIE>(message, Q931Type::FACILITY, call);
            break;
        case Q931Request::INFORMATION:
            initMessage<h225::Information_UUIE>(message, Q931Type::INFORMATION, call);
            break;
    }
    return stackSuccess;
}

Q931Indication q931_proc_message(Q931Call& call, const Q931Message& message) {
    if (message.type == Q931Type::SETUP)
        return Q931Indication::SETUP;
    if (!message.fromCalledSide || message.callReference != call.callReference)
        return Q931Indication::NONE;
    switch (message.type) {
        case Q931Type::CALL_PROCEEDING:
            if (before(call, Q931State::PROCEEDING))
                enter(call, Q931State::PROCEEDING);
            return Q931Indication::CALL_PROCEEDING;
        case Q931Type::ALERTING:
            if (before(call, Q931State::DELIVERED))
                enter(call, Q931State::DELIVERED);
            return Q931Indication::ALERTING;
        case Q931Type::CONNECT:
            if (before(call, Q931State::ACTIVE))
                enter(call, Q931State::ACTIVE);
            return Q931Indication::CONNECT;
        case Q931Type::CONNECT_ACKNOWLEDGE:
            return Q931Indication::CONNECT_ACKNOWLEDGE;
        case Q931Type::RELEASE_COMPLETE:
            enter(call, Q931State::IDLE);
            return Q931Indication::RELEASE_COMPLETE;
        case Q931Type::FACILITY:
            return Q931Indication::FACILITY;
        case Q931Type::INFORMATION:
            return Q931Indication::INFORMATION;
        case Q931Type::PROGRESS:
            return Q931Indication::PROGRESS;
        case Q931Type::SETUP:
            break;
    }
    return Q931Indication::UNKNOWN;
}

bool q931_timer_expired(Q931Call& call, std::uint32_t number) {
    if (call.timer == 0 || number != call.timerNumber)
        return false;
    call.timer = 0;
    return true;
}
