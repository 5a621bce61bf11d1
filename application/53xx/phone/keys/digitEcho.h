// Keeps the digits that go to the server for the call log, and shows them: the server does not send them back. The
// caller holds the lock "Dsem".
//
// The user may dial before the server has chosen an appearance for the call. Such digits are "typed ahead": they wait
// for a second, and are then forgotten.
#pragma once

#include <string_view>

#include "application/53xx/phone/buttons/caFb.h"

void AddDialString(std::string_view digits);  // call it when the phone has sent these digits to the server

// Call it when the server begins the display line anew for this appearance. If the user can dial a number there, the
// call takes the digits typed ahead, and the line shows all digits of the call.
void echoDigitsTypedAhead(CCaFb& button);
// Call it when this appearance has come into use. If it was idle before, its call takes the digits typed ahead.
// Otherwise they are forgotten.
void keepDialledDigits(CCaFb& button, bool wasIdle);
// Call it when the second is over: forgets the digits typed ahead. `index`: the idle appearance that the user dialled
// on, or NO_BUTTON. If it is still idle, its digits are forgotten, too.
void DigitTimerExpired(int index);
void forgetDigitsTypedAhead();
