// Dials a number for another application or for a key: finds a free appearance, and cuts the number into steps.
#pragma once

#include <vector>

#include "application/53xx/phone/keys/dialStrings.h"
#include "core/messages/to/phone.h"

// Applies the dial plan where the request wants it. How many digits go into a step depends on the server.
std::vector<DialStep> dialStepsOf(const AutoDialMsg& request);

void takeDialRequest(const AutoDialMsg& request);  // the caller holds the lock "Dsem"
