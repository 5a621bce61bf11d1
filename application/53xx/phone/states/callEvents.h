// Hands the call-state table what the user does and what the lamps say. Under "Dsem".
#pragma once

#include "application/53xx/phone/states/callStates.h"

void CAuserEvent(UserAction action, int ca = NO_BUTTON);
void CAswMsgEvent(LampEvent event, int ca = NO_BUTTON);
