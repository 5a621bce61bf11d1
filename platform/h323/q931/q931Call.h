// The call that a signalling connection carries, from the side of the phone that sets it up: what is sent, what of the
// received messages concerns it, and how long an answer may take.
//
// Nothing here locks: whoever uses a call, its timers included, keeps other tasks away from it.
#pragma once

#include <cstdint>
#include <functional>

#include "platform/h323/asn1/pdu.h"
#include "platform/h323/messages/h225.h"
#include "platform/h323/q931/q931Message.h"

enum class Q931State {
    IDLE,
    INITIATED,   // the set-up was sent
    PROCEEDING,  // the call server works on it
    DELIVERED,   // the far end rings
    ACTIVE,
};

// How long the call server may take in each state until the next message, in seconds.
struct Q931TimeLimits {
    int initiated = 4;
    int proceeding = 10;
    int delivered = 180;
};

struct Q931Call {
    // A connection carries one call. It goes by the number that the admission request gave it.
    static constexpr std::uint16_t CALL_REFERENCE = 4660;

    std::uint16_t callReference = CALL_REFERENCE;
    h225::GloballyUniqueID callIdentifier{};
    Q931State state = Q931State::IDLE;
    Q931TimeLimits timeLimits;

    int timer = 0;                  // the running one, as the timer service named it
    std::uint32_t timerNumber = 0;  // of the last one started: an older one that still expires is of no interest
};

// Both are called from within the calls below. `start` answers a name for the timer, or 0 when there is none; once the
// seconds are over, the number goes to q931_timer_expired.
struct Q931TimerServices {
    std::function<int(Q931Call& call, std::uint32_t number, int seconds)> start;
    std::function<void(int timer)> stop;
};

void q931_init_library(Q931TimerServices services);

// A fresh call with an identifier of its own; false when there is no random value for it.
bool q931_init_call_object(Q931Call& call);

enum class Q931Request { SETUP = 14, RELEASE_COMPLETE = 15, FACILITY = 22, INFORMATION = 24 };

// Begins a message: its kind, its call, and an H.323 part of the right kind, with its version, that the caller fills.
// All but a release may be asked for again, to build the message anew. Fails without a call for all but a set-up.
StackStatus q931_user_request(Q931Call& call, Q931Request request, Q931Message& message);

// What a received message is, for whoever owns the call.
enum class Q931Indication {
    NONE = 0,  // not for this call
    CALL_PROCEEDING = 1,
    CONNECT = 2,
    RELEASE_COMPLETE = 5,
    CONNECT_ACKNOWLEDGE = 6,
    ALERTING = 7,
    FACILITY = 8,
    INFORMATION = 9,
    PROGRESS = 10,
    SETUP = 11,
    UNKNOWN = 12,
};

Q931Indication q931_proc_message(Q931Call& call, const Q931Message& message);

// True when the call server has taken too long. The call stays as it is, for its owner to release or to wait on.
bool q931_timer_expired(Q931Call& call, std::uint32_t number);
