// Answers ringing calls by itself, if the server's text about the call has the words of AUTOANSSTRING. AUTOANSSTAT
// tells whether this is for all lines or only the phone's own, and whether only for agents who are logged in. The
// caller holds the lock "Dsem".
#pragma once

#include "application/53xx/phone/buttons/caFb.h"
#include "core/timers/messageTimer.h"

class AutoAnswer {
public:
    // A call has begun to ring. If it is such a call, answer() follows at once, or after one ring if AUTOANSALERT is 1.
    void AutoAnsCA(const CCaFb& ringing);
    // The server has written about a call. If the call rings already and was not chosen, does what AutoAnsCA() does,
    // since the words may be new.
    void readText(const CCaFb& button);
    void answer();  // answers the call that AutoAnsCA() has chosen, unless another one rings or is in use
    void announce(const CCaFb& answered);  // plays a tone to the user if it was the phone that answered

private:
    int m_ringing = NO_BUTTON;   // the appearance that the phone will answer
    int m_answered = NO_BUTTON;  // the appearance that it has answered
    MessageTimer m_timer;
};

AutoAnswer& autoAnswer();
