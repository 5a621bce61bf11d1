// Takes news from the server: a lamp has changed, or the call of a button has another state. The caller holds a
// CallUpdateLock (callLock.h).
#pragma once

#include "application/53xx/phone/buttons/buttonIndex.h"
#include "application/53xx/phone/buttons/buttonLamps.h"

// A button has two lamps: `kind` tells which one has changed. `lamp` may also be one without a button, such as
// MESSAGE_LAMP.
void handleLamp(ButtonAddress lamp, LampRate rate, LampKind kind);
void handleNativeCallState(ButtonAddress button, int code);  // `code`: the server's number, such as a NativeCode
