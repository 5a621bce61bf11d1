// Detects whether another machine on the network already has an IPv4 address.
#pragma once

#include <cstdint>
#include <string>

// `address` is in host byte order. Blocks for about half a second if there is no reply. Also returns false if the phone
// cannot send the probe, as on a PC.
bool addressIsTaken(const std::string& interface, uint32_t address);
