// Finds the hardware address of a machine on the phone's own network.
#pragma once

#include <chrono>
#include <string>

#include "platform/network/linkSocket.h"

// Unless the system still knows it, asks up to `tries` times for the machine with this IPv4 address, and waits
// `timeout` for each answer. 0: `hardware` is its address. -1: this is no IPv4 address, no machine on the phone's
// network has answered, or the calling task has been asked to end.
int arpResolve(const std::string& address, MacAddress& hardware, int tries, std::chrono::milliseconds timeout);
