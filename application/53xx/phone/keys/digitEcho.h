// Displays the digits that the phone sends to the server, and stores them for the call log, since the server does not
// send them back. The caller holds the lock "Dsem".
//
// The user may dial before the server has selected an appearance for the call. These digits are "typed ahead": they are
// kept for a second, and then discarded.
#pragma once

#include <string_view>

#include "application/53xx/phone/buttons/caFb.h"

void AddDialString(std::string_view digits);  // call when the phone has sent these digits to the server

// Call when the server starts a new display line for this appearance. If the user can dial there, moves the digits
// typed ahead to the call, and displays all its digits.
void echoDigitsTypedAhead(CCaFb& button);
// Call when this appearance has come into use. If it was idle before, moves the digits typed ahead to its call,
// otherwise discards them.
void keepDialledDigits(CCaFb& button, bool wasIdle);
// Call when PhoneTimer::digitsUnused has expired, with its button. Discards digits that have not led to a call.
void DigitTimerExpired(int index);
void discardDigitsTypedAhead();
