// Automatically answers ringing calls if the server's text about the call contains AUTOANSSTRING, which may be empty.
// AUTOANSSTAT enables this, for all lines or only the user's own, and always or only while an agent is logged in. Call
// under the lock "Dsem".
#pragma once

#include "application/53xx/phone/buttons/caFb.h"
#include "core/timers/messageTimer.h"

class AutoAnswer {
public:
    // Call when a call has begun to ring. If the phone must answer it, calls answer() immediately or, with AUTOANSALERT
    // 1, after one ring.
    void AutoAnsCA(const CCaFb& ringing);
    // Call when the server has sent a text about a call. Calls AutoAnsCA() if the call rings and is not being answered.
    void readText(const CCaFb& button);
    void answer();  // answers the call selected by AutoAnsCA(), unless another one is ringing or in use
    void announce(const CCaFb& answered);  // plays a tone to the user if the phone has answered the call automatically

private:
    int m_ringing = NO_BUTTON;   // the appearance that will be answered
    int m_answered = NO_BUTTON;  // the appearance that was answered automatically, until announce()
    MessageTimer m_timer;
};

AutoAnswer& autoAnswer();
