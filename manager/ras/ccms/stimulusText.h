// What the call server's stimuli are, for whoever listens to them.
#pragma once

#include <string>

#include "manager/ras/ccms/ccmsFrame.h"

// On one line, without the digits of their texts: the server shows what the user types, also a password.
std::string describe(const ccms::Frame& frame);
