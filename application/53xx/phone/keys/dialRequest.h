// Dials a number for another application or for a key: finds a free appearance, and cuts the number into steps.
#pragma once

#include <vector>

#include "application/53xx/phone/keys/dialStrings.h"
#include "core/messages/to/phone.h"

// The steps to dial the number; empty if nothing in it can be dialled. The phone's dial plan completes the number only
// if the request wants that. How many digits go into a step depends on the server.
std::vector<DialStep> dialStepsOf(const AutoDialMsg& request);

// Dials the number. If that is impossible now, an error tone or a notice tells the user. A phone with one line may ask
// the user to lift the handset, and then dials. The caller holds the lock "Dsem".
void handleDialRequest(const AutoDialMsg& request);
