// Shows the digits that the phone sends to the server, and keeps them for the call log: the server does not send them
// back. The caller holds the lock "Dsem".
//
// The user may dial before the server has chosen an appearance for the call. Such digits are "typed ahead": they wait
// for a second, and are then forgotten.
#pragma once

#include <string_view>

#include "application/53xx/phone/buttons/caFb.h"

void AddDialString(std::string_view digits);  // call it when the phone has sent these digits to the server

// Call it when the server begins a new display line for this appearance. If the user can dial there, the call takes the
// digits typed ahead, and the line then shows all digits of the call.
void echoDigitsTypedAhead(CCaFb& button);
// Call it when this appearance has come into use. If it was idle before, its call takes the digits typed ahead. If not,
// they are forgotten.
void keepDialledDigits(CCaFb& button, bool wasIdle);
// Call it at PhoneTimer::digitsUnused, with the button of that timer. Forgets the digits that have led to no call.
void DigitTimerExpired(int index);
void discardDigitsTypedAhead();
