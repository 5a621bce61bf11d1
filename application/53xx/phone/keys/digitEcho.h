// Keeps the digits that go to the server for the call log, and shows them: the server does not send them back. The
// caller holds the lock "Dsem".
//
// The user may dial before the server has chosen an appearance for the call. Such digits are "typed ahead": they wait
// for a second, and are then forgotten.
#pragma once

#include <string_view>

#include "application/53xx/phone/buttons/caFb.h"

void AddDialString(std::string_view digits);  // the phone has just dialled these

// The display line has come to this appearance: shows there what has been dialled on it, with the digits typed ahead.
void echoDigitsTypedAhead(CCaFb& button);
// This appearance is in use now. If it was idle before, the digits typed ahead belong to its call; else they are
// forgotten.
void keepDialledDigits(CCaFb& button, bool wasIdle);
// The second is over: forgets the digits. `index`: the idle appearance that they were dialled on, or NO_BUTTON.
void DigitTimerExpired(int index);
void forgetDigitsTypedAhead();
