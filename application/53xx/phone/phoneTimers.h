// What the timers of the phone application send to "tPhone" when they end. Behind the colon stands what "tPhone" does.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

enum class PhoneTimer {
    second,           // a second has passed: counts on the clock and the durations of the calls
    lampsSettled,     // both lamps of `button` have had time to change: works out what its call does now
    digitsUnused,     // digits that were dialled ahead, on `button` or on none, have led to no call: forgets them
    callerSettled,    // the display text about a call has had time to be complete: asks the contacts who calls
    textSettled,      // the name of a party of a conference has had time to be complete: puts it into the list
    joinOver,         // the server has had time to show that two calls are joined: takes them as joined
    autoAnswer,       // the call that the phone is to answer has rung once: answers it
    answerAfterDrop,  // the call in hand is dropped: answers the one on `button` if it still rings
    dialStep,         // the next digits of a number are due: dials them
    labelsOverdue,    // the labels of a new user have not come: lets the login go on
    saveLabels,       // labels have changed a moment ago: writes them to their files
    agentIdOverdue,   // the server has not told the agent's id: takes the dialled one, or has the server show it
    agentLoggedOut,   // no work mode has been lit for a moment: logs the agent out
};

struct PhoneTimerMsg {
    PhoneTimer timer;
    int button = -1;  // by index; -1: it is about no button
};
inline constexpr MessageKind<PhoneTimerMsg> PHONE_TIMER{mtTIMENOTIFY, stPHONETIMER};
