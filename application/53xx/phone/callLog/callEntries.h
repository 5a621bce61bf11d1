// The life of a call as the call log sees it: it begins with its kind and time, and its entry goes out when it ends.
// Under "Dsem".
#pragma once

#include "application/53xx/phone/buttons/caFb.h"

void beginCall(CCaFb& button, CallKind kind, CallTimer::Mode timer);
void endCall(CCaFb& button);  // nothing for one that has not begun
void logMissedCall(CCaFb& button);
