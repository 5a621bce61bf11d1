// Finds out whether another machine on the network already has an address that the phone wants to use.
#pragma once

#include <cstdint>
#include <string>

// The address is a number with its first octet in the highest byte. This takes about half a second if nobody answers.
// False also when the phone cannot ask, as on a PC.
bool addressIsTaken(const std::string& interface, uint32_t address);
