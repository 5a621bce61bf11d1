// The one call that a signalling connection carries. The phone always sets it up. These functions make its messages,
// say what a received message means for it, and watch how long the call server takes to answer.
//
// There is no lock: the owner of a call must see to it that only one task at a time uses the call or its timers.
#pragma once

#include <cstdint>
#include <functional>

#include "platform/h323/asn1/pdu.h"
#include "platform/h323/messages/h225.h"
#include "platform/h323/q931/q931Message.h"

enum class Q931State {
    IDLE,        // there is no call yet, or it has been released
    INITIATED,   // the phone has sent the set-up message
    PROCEEDING,  // the call server has received it, and is connecting the call
    DELIVERED,   // the far end rings
    ACTIVE,      // the far end has answered
};

// How many seconds the call server may take to bring the call from each state to the next. The phone sets others than
// these defaults (signallingChannel.cpp).
struct Q931TimeLimits {
    int initiated = 4;
    int proceeding = 10;
    int delivered = 180;
};

struct Q931Call {
    // The call's number, also in the admission request. It can always be the same, since a connection carries one call.
    static constexpr std::uint16_t CALL_REFERENCE = 4660;

    std::uint16_t callReference = CALL_REFERENCE;
    h225::GloballyUniqueID callIdentifier{};
    Q931State state = Q931State::IDLE;
    Q931TimeLimits timeLimits;

    int timer = 0;                  // what Q931TimerServices::start has answered
    std::uint32_t timerNumber = 0;  // of the last timer; an older timer that still expires is ignored
};

// How the functions below start and stop timers. `start` answers an id for `stop`, or 0 when it fails. When the time is
// over, the owner must call q931_timer_expired with `number`.
struct Q931TimerServices {
    std::function<int(Q931Call& call, std::uint32_t number, int seconds)> start;
    std::function<void(int timer)> stop;
};

void q931_init_library(Q931TimerServices services);  // call it before the functions below

// Makes a new call with a random identifier and the default time limits. False: no random value could be had.
bool q931_init_call_object(Q931Call& call);

enum class Q931Request { SETUP = 14, RELEASE_COMPLETE = 15, FACILITY = 22, INFORMATION = 24 };

// Makes a message for the call server, and changes the state of the call: SETUP leads to INITIATED, RELEASE_COMPLETE to
// IDLE. The caller then fills in the H.323 part of the message. SETUP can be made in any state. The other messages fail
// in the state IDLE.
StackStatus q931_user_request(Q931Call& call, Q931Request request, Q931Message& message);

// What kind of message the call server has sent. Only CALL_PROCEEDING, ALERTING, CONNECT and RELEASE_COMPLETE change
// the state of the call.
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
    SETUP = 11,  // the call server wants to set up a call itself: ignore it
    UNKNOWN = 12,
};

// Takes a received message: changes the state of the call as the message says, and answers its kind. A message that
// comes late, or in the state IDLE, changes no state, but its kind is answered all the same.
Q931Indication q931_proc_message(Q931Call& call, const Q931Message& message);

// Call it when a timer has expired, with the number that Q931TimerServices::start got. True: the call server has taken
// too long. The call does not change: its owner may release it, or go on waiting. False: the timer was stopped or
// replaced meanwhile.
bool q931_timer_expired(Q931Call& call, std::uint32_t number);
