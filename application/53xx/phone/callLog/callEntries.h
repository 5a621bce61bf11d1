// When a call begins, its kind and time are noted for the call log. When it ends, its entry is sent there, unless the
// phone has no user. The caller holds the lock "Dsem".
#pragma once

#include "application/53xx/phone/buttons/caFb.h"

// Notes kind and time in place of earlier ones. Starts the call's timer, or lets it run on, and sets its mode to
// `timer`: background while the call is held or goes on at another phone, otherwise foreground.
void logCallStart(CCaFb& button, CallKind kind, CallTimer::Mode timer);
// Sends the entry, and ends the timer of the call. Does nothing if the timer does not run.
void logEndedCall(CCaFb& button);
void logMissedCall(CCaFb& button);  // sends the entry of a call that has stopped ringing, unanswered on this line
