// What the server says about a button: a lamp, or the state of its call by name. Under "Dsem".
#pragma once

#include "application/53xx/phone/buttons/buttonIndex.h"
#include "application/53xx/phone/buttons/buttonLamps.h"

void takeLamp(ButtonAddress lamp, LampRate rate, LampKind kind);
void takeNativeCallState(ButtonAddress button, int code);
