// Answers a ringing call by itself, if the administrator wants that (the setting AUTOANSSTAT). The caller holds the
// lock "Dsem".
#pragma once

#include "application/53xx/phone/buttons/caFb.h"
#include "core/timers/messageTimer.h"

class AutoAnswer {
public:
    void AutoAnsCA(const CCaFb& ringing);  // the call has begun to ring
    // The server has written about a call. That may be after the call has begun to ring, and the text may decide.
    void readText(const CCaFb& button);
    void answer();                         // the call has rung once: answers it, unless that would disturb another call
    void announce(const CCaFb& answered);  // plays a tone to the user if it was the phone that answered

private:
    int m_ringing = NO_BUTTON;   // the appearance that the phone will answer
    int m_answered = NO_BUTTON;  // the appearance that it has answered
    MessageTimer m_timer;
};

AutoAnswer& autoAnswer();
