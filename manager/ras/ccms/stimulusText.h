// Describes a frame of stimuli, the call server's commands, for the trace.
#pragma once

#include <string>

#include "manager/ras/ccms/ccmsFrame.h"

// Returns one line. Digits in display texts are replaced by "#", since the server echoes what the user types, which may
// be a password.
std::string describe(const ccms::Frame& frame);
