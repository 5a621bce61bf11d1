// Passes what the user presses and what the server shows to CallStates. Call under the lock "Dsem".
#pragma once

#include "application/53xx/phone/states/callStates.h"

// Both do nothing in native mode, and with native call states. `ca` is the call appearance concerned, if any.
// CAswMsgEvent() may also move the cursor of the home view to `ca` or another appearance.
void CAuserEvent(UserAction action, int ca = NO_BUTTON);
void CAswMsgEvent(LampEvent event, int ca = NO_BUTTON);
