// Answers ringing calls by itself, if the server's text about the call contains AUTOANSSTRING (empty: any text).
// AUTOANSSTAT tells whether it does so at all, on which lines, and whether only for agents who are logged in. The
// caller holds the lock "Dsem".
#pragma once

#include "application/53xx/phone/buttons/caFb.h"
#include "core/timers/messageTimer.h"

class AutoAnswer {
public:
    // A call has begun to ring. If the phone is to answer it, answer() follows at once, or after one ring if
    // AUTOANSALERT is 1.
    void AutoAnsCA(const CCaFb& ringing);
    // The server has written about a call. If the call rings and is not being answered, does the same as AutoAnsCA().
    void readText(const CCaFb& button);
    void answer();  // answers the call that AutoAnsCA() has chosen, unless another one rings or is in use
    void announce(const CCaFb& answered);  // plays a tone to the user if it was the phone that answered

private:
    int m_ringing = NO_BUTTON;   // the appearance that the phone will answer
    int m_answered = NO_BUTTON;  // the appearance that it has answered
    MessageTimer m_timer;
};

AutoAnswer& autoAnswer();
