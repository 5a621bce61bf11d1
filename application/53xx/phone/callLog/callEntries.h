// Sends the entries of calls at this phone to the call log, unless the phone has no user. The caller holds the lock
// "Dsem".
#pragma once

#include "application/53xx/phone/buttons/caFb.h"

// Call when a call begins. Stores its kind and the current time for the entry, replacing earlier ones. Starts the
// call's timer unless it is running, and sets its mode: background while the call is held or continues at another
// phone, otherwise foreground.
void logCallStart(CCaFb& button, CallKind kind, CallTimer::Mode timer);
// Sends the entry, and stops the timer of the call. Does nothing if the timer is not running.
void logEndedCall(CCaFb& button);
// Sends the entry of a call that stopped ringing without being answered on this line.
void logMissedCall(CCaFb& button);
