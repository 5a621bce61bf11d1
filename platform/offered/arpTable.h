// The hardware addresses of the phone's neighbours, as the kernel knows them.
#pragma once

#include <chrono>
#include <string>

#include "platform/network/linkSocket.h"

// Lets the kernel ask for a dotted address so many times, and waits so long after each. 0, or -1 when nobody on
// the phone's link has it.
int arpResolve(const std::string& address, MacAddress& hardware, int tries, std::chrono::milliseconds patience);
