// Dials a number for another application or for a key: selects a free appearance, and splits the number into steps.
#pragma once

#include <vector>

#include "application/53xx/phone/keys/dialStrings.h"
#include "core/messages/to/phone.h"

// Returns the steps to dial the number; empty if it contains nothing that can be dialled. The phone's dial plan is
// applied only if the request allows it. The number of digits per step depends on the server.
std::vector<DialStep> dialStepsOf(const AutoDialMsg& request);

// Dials the number, or plays an error tone or shows a message if that is impossible now. A phone with one line may
// first ask the user to lift the handset. The caller holds the lock "Dsem".
void handleDialRequest(const AutoDialMsg& request);
