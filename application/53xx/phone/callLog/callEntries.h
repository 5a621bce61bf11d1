// When a call begins, its kind and time are noted for the call log. When it ends, its entry is sent there. The caller
// holds the lock "Dsem".
#pragma once

#include "application/53xx/phone/buttons/caFb.h"

void beginCall(CCaFb& button, CallKind kind, CallTimer::Mode timer);  // `timer`: whether the screen shows the duration
void endCall(CCaFb& button);                                          // does nothing for a call that has not begun
void logMissedCall(CCaFb& button);
