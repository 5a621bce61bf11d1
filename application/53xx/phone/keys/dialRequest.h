// A number that another application, or a key, wants dialled: finds it a free appearance and makes the steps.
#pragma once

#include <vector>

#include "application/53xx/phone/keys/dialStrings.h"
#include "core/messages/to/phone.h"

// By the dial plan, and by what the server takes.
std::vector<DialStep> dialStepsOf(const AutoDialMsg& request);

void takeDialRequest(const AutoDialMsg& request);  // under "Dsem"
