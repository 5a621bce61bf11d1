// The state of the one call that a signalling connection carries. The phone always originates it. These functions
// create the call's messages, interpret received ones, and run the timers of Q.931.
//
// Not thread-safe: the caller must ensure that only one task at a time uses a call or its timers.
#pragma once

#include <cstdint>
#include <functional>

#include "platform/h323/asn1/pdu.h"
#include "platform/h323/messages/h225.h"
#include "platform/h323/q931/q931Message.h"

enum class Q931State {
    IDLE,        // there is no call yet, or it has been released
    INITIATED,   // SETUP has been sent
    PROCEEDING,  // the call server is connecting the call
    DELIVERED,   // the far end is ringing
    ACTIVE,      // the far end has answered
};

// How long the call may remain in each state, in seconds: the timers T303, T310 and T301. The phone uses other values
// than these defaults (signallingChannel.cpp).
struct Q931TimeLimits {
    int initiated = 4;
    int proceeding = 10;
    int delivered = 180;
};

struct Q931Call {
    // Also sent in the admission request. It can be constant, since a connection carries only one call.
    static constexpr std::uint16_t CALL_REFERENCE = 4660;

    std::uint16_t callReference = CALL_REFERENCE;
    h225::GloballyUniqueID callIdentifier{};
    Q931State state = Q931State::IDLE;
    Q931TimeLimits timeLimits;

    int timer = 0;                  // the id from Q931TimerServices::start
    std::uint32_t timerNumber = 0;  // of the last timer; an older timer that still expires is ignored
};

// Starts and stops timers for the functions below. `start` returns an id for `stop`, or 0 if it fails. When the timer
// expires, q931_timer_expired must be called with `number`.
struct Q931TimerServices {
    std::function<int(Q931Call& call, std::uint32_t number, int seconds)> start;
    std::function<void(int timer)> stop;
};

void q931_init_library(Q931TimerServices services);  // call before the functions below

// Resets the call, with a new random identifier and the default time limits. Returns false if no random data is
// available.
bool q931_init_call_object(Q931Call& call);

enum class Q931Request { SETUP = 14, RELEASE_COMPLETE = 15, FACILITY = 22, INFORMATION = 24 };

// Creates a message for the call server, and updates the state of the call: SETUP leads to INITIATED, RELEASE_COMPLETE
// to IDLE. The caller then fills in the H.323 part of the message. SETUP is allowed in any state. The other messages
// fail in the state IDLE.
StackStatus q931_user_request(Q931Call& call, Q931Request request, Q931Message& message);

// The type of a received message. Only CALL_PROCEEDING, ALERTING, CONNECT and RELEASE_COMPLETE change the state of the
// call.
enum class Q931Indication {
    NONE = 0,  // the message does not belong to this call, and must be ignored
    CALL_PROCEEDING = 1,
    CONNECT = 2,
    RELEASE_COMPLETE = 5,
    CONNECT_ACKNOWLEDGE = 6,
    ALERTING = 7,
    FACILITY = 8,
    INFORMATION = 9,
    PROGRESS = 10,
    SETUP = 11,  // the call server tries to originate a call: ignore it
    UNKNOWN = 12,
};

// Handles a received message: updates the state of the call, and returns the type of the message. A message that
// arrives late, or in the state IDLE, does not change the state, but its type is still returned.
Q931Indication q931_proc_message(Q931Call& call, const Q931Message& message);

// Call when a timer has expired, with the number that was passed to Q931TimerServices::start. Returns true if the call
// server has taken too long; the state does not change, so the caller may release the call or continue to wait. Returns
// false if the timer has been stopped or replaced.
bool q931_timer_expired(Q931Call& call, std::uint32_t number);
