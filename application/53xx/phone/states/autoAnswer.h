// Answers a ringing call by itself, where the administrator wants that (AUTOANSSTAT). Under "Dsem".
#pragma once

#include "application/53xx/phone/buttons/caFb.h"
#include "core/timers/messageTimer.h"

class AutoAnswer {
public:
    void AutoAnsCA(const CCaFb& ringing);  // a call that begins to ring
    void readText(const CCaFb& button);    // it may ring before the server writes who calls
    void answer();                         // when the call has rung once
    void announce(const CCaFb& answered);  // by a tone, if it was the phone that answered it

private:
    int m_ringing = NO_BUTTON;
    int m_answered = NO_BUTTON;
    MessageTimer m_timer;
};

AutoAnswer& autoAnswer();
