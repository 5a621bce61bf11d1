// Tells the table of call states what the user has pressed, and what the lamps say. The caller holds the lock "Dsem".
#pragma once

#include "application/53xx/phone/states/callStates.h"

// `ca`: the call appearance that it is about, if any.
void CAuserEvent(UserAction action, int ca = NO_BUTTON);
void CAswMsgEvent(LampEvent event, int ca = NO_BUTTON);
