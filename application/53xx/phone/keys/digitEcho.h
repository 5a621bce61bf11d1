// The digits that go to the server are kept for the call log, and shown: the server echoes none of them. Under "Dsem".
#pragma once

#include <string_view>

#include "application/53xx/phone/buttons/caFb.h"

void AddDialString(std::string_view digits);

// Digits may come before the server has given them an appearance. They wait for a second.
void echoDigitsTypedAhead(CCaFb& button);
void keepDialledDigits(CCaFb& button, bool wasIdle);  // it is in use now
void DigitTimerExpired(int index);
void forgetDigitsTypedAhead();
