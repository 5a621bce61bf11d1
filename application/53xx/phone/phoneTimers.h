// The timers of the phone application, which send PHONE_TIMER to "tPhone" when they expire.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

// Each comment describes the situation when the timer expires, and after the colon the reaction of "tPhone".
enum class PhoneTimer {
    second,           // a second has passed: updates the clock and the durations of the calls
    lampsSettled,     // both lamps of `button` have had time to change: determines the state of its call
    digitsUnused,     // digits dialled ahead, on `button` or on none, have not led to a call: discards them
    callerSettled,    // the text about a call should be complete: looks up its number in the contacts
    textSettled,      // a party's name for the conference list should be complete: adds it to the list
    joinTimeout,      // the server has not refused to join two calls: treats them as joined
    autoAnswer,       // a call to answer automatically has rung once: answers it if that disturbs no other call
    answerAfterDrop,  // the user's call has had time to end: answers the one on `button` if it still rings
    dialStep,         // the next digits of a number are due: dials them
    labelsOverdue,    // some labels of a new user have not arrived: continues the login
    saveLabels,       // labels have recently changed: writes them to their files
    agentIdOverdue,   // the agent's id has not arrived: uses the one dialled at login, or has the server display it
    agentLoggedOut,   // no work mode has been lit for a moment: treats the agent as logged out
};

struct PhoneTimerMsg {
    PhoneTimer timer;
    int button = -1;  // the index of `button` above, or -1
};
inline constexpr MessageKind<PhoneTimerMsg> PHONE_TIMER{mtTIMENOTIFY, stPHONETIMER};
