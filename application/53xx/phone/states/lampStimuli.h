// Takes what the server says about a button: a lamp has changed, or its call has another state. The caller holds the
// lock "Dsem".
#pragma once

#include "application/53xx/phone/buttons/buttonIndex.h"
#include "application/53xx/phone/buttons/buttonLamps.h"

void takeLamp(ButtonAddress lamp, LampRate rate, LampKind kind);
void takeNativeCallState(ButtonAddress button, int code);  // `code`: a NativeCode
