// Finds the MAC address of a machine on the local network.
#pragma once

#include <chrono>
#include <string>

#include "platform/network/linkSocket.h"

// Unless the kernel already knows the MAC address, sends up to `tries` ARP requests, and waits `timeout` for each
// reply. Returns 0, or -1 if `address` is not an IPv4 address, no machine on the local network has replied, or the
// calling task has been told to stop.
int arpResolve(const std::string& address, MacAddress& hardware, int tries, std::chrono::milliseconds timeout);
