// What the timers of the phone application send to "tPhone" when they end.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

enum class PhoneTimer {
    second,           // one second has passed
    lampsSettled,     // both lamps of `button` have had time to change
    digitsUnused,     // digits that were dialled ahead have led to no call: on `button`, or on none
    callerSettled,    // the display text about a call has had time to be complete
    textSettled,      // the name of a party of a conference has had time to be complete
    joinOver,         // the server has had time to show that two calls are joined
    autoAnswer,       // the call that the phone is to answer has rung once
    answerAfterDrop,  // the call in hand is dropped: now answer `button`
    dialStep,         // the next digits of a number are due
    labelsOverdue,    // the labels of a new user have not come
    saveLabels,       // labels have changed a moment ago, and are to be written to their files
    agentIdOverdue,   // the server has not told the agent's id
    agentLoggedOut,   // no work mode has been lit for a moment
};

struct PhoneTimerMsg {
    PhoneTimer timer;
    int button = -1;  // by index; -1: it is about no button
};
inline constexpr MessageKind<PhoneTimerMsg> PHONE_TIMER{mtTIMENOTIFY, stPHONETIMER};
