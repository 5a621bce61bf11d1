// When a call begins, its kind and time are noted for the call log. When it ends, its entry is sent there, unless the
// phone has no user. The caller holds the lock "Dsem".
#pragma once

#include "application/53xx/phone/buttons/caFb.h"

// Notes kind and time, and starts the timer of the call. `timer`: shown or hidden, as the screen is to treat the
// duration.
void beginCall(CCaFb& button, CallKind kind, CallTimer::Mode timer);
// Sends the entry, and ends the timer. Does nothing for a call that beginCall() has not seen.
void endCall(CCaFb& button);
void logMissedCall(CCaFb& button);  // sends the entry of a call that has rung, and that nobody here has answered
