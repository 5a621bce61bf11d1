// What the timers of the phone application send to "tPhone" when they end. Behind the colon stands what "tPhone" does.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

enum class PhoneTimer {
    second,           // a second has passed: counts on the clock and the durations of the calls
    lampsSettled,     // both lamps of `button` have had time to change: works out what its call does now
    digitsUnused,     // digits that were dialled ahead, on `button` or on none, have led to no call: forgets them
    callerSettled,    // the text about a call has had time to be complete: looks up its number in the contacts
    textSettled,      // a party's name for the conference list has had time to be complete: gives it to the list
    joinOver,         // the server has had time to refuse to join two calls: takes them as joined
    autoAnswer,       // the call that the phone is to answer has rung once: answers it if that disturbs no other call
    answerAfterDrop,  // the user's call has had time to end: answers the one on `button` if it still rings
    dialStep,         // the next digits of a number are due: dials them
    labelsOverdue,    // the labels of a new user have not all come: lets the login go on
    saveLabels,       // labels have changed a moment ago: writes them to their files
    agentIdOverdue,   // the agent's id has not come: takes the one dialled at login, or has the server show it
    agentLoggedOut,   // no work mode has been lit for a moment: takes the agent as logged out
};

struct PhoneTimerMsg {
    PhoneTimer timer;
    int button = -1;  // the index of `button` above; -1: there is none
};
inline constexpr MessageKind<PhoneTimerMsg> PHONE_TIMER{mtTIMENOTIFY, stPHONETIMER};
