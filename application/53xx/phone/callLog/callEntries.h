// When a call begins, its kind and time are noted for the call log. When it ends, its entry is sent there, unless the
// phone has no user. The caller holds the lock "Dsem".
#pragma once

#include "application/53xx/phone/buttons/caFb.h"

// `timer`: shown or hidden, as the screen is to treat the duration.
void beginCall(CCaFb& button, CallKind kind, CallTimer::Mode timer);
void endCall(CCaFb& button);        // ends its timer, too. Does nothing for a call that has not begun
void logMissedCall(CCaFb& button);  // the call there has rung, and nobody here has answered
