// Describes a frame of stimuli, the small orders of the call server, for the trace.
#pragma once

#include <string>

#include "manager/ras/ccms/ccmsFrame.h"

// Returns one line. It has "#" for each digit of a display text: the server shows what the user types, which may be a
// password.
std::string describe(const ccms::Frame& frame);
