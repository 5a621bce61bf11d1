// Describes a frame of stimuli for the trace.
#pragma once

#include <string>

#include "manager/ras/ccms/ccmsFrame.h"

// One line. Digits in display texts are replaced: the server shows what the user types, which may be a password.
std::string describe(const ccms::Frame& frame);
