// Passes what the user presses and what the server shows to CallStates. Call under the lock "Dsem".
#pragma once

#include "application/53xx/phone/states/callStates.h"

// Both do nothing in native mode, when the phone is registered without a user. They also do nothing if the server sends
// the state of each call itself ("native call states"). `ca` is the call appearance concerned, if any.
// CAswMsgEvent() may also move the cursor of the home view to `ca` or another appearance.
void CAuserEvent(UserAction action, int ca = NO_BUTTON);
void CAswMsgEvent(LampEvent event, int ca = NO_BUTTON);
