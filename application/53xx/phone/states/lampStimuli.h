// Handles the server's messages ("stimuli") about a lamp or the state of a call. Call under a CallUpdateLock
// (callLock.h).
#pragma once

#include "application/53xx/phone/buttons/buttonIndex.h"
#include "application/53xx/phone/buttons/buttonLamps.h"

// `kind` selects one of the two lamps of a button. `lamp` may also be a lamp without a button, such as MESSAGE_LAMP.
void handleLamp(ButtonAddress lamp, LampRate rate, LampKind kind);
void handleNativeCallState(ButtonAddress button, int code);  // `code`: the server's number, such as a NativeCode
