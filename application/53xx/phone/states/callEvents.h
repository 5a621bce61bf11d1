// Tells the table of call states what the user presses and what the server shows. The caller holds the lock "Dsem".
#pragma once

#include "application/53xx/phone/states/callStates.h"

// Both do nothing while the phone has no user, or if the server itself names the call states. `ca`: the index of the
// call appearance concerned, if any. CAswMsgEvent may also scroll the screen, to `ca` or to another appearance.
void CAuserEvent(UserAction action, int ca = NO_BUTTON);
void CAswMsgEvent(LampEvent event, int ca = NO_BUTTON);
