// Whether somebody else on the network already has an address that the phone is about to use.
#pragma once

#include <cstdint>
#include <string>

// The address as a number with the first octet in the most significant byte. Takes half a second.
bool addressIsTaken(const std::string& interface, uint32_t address);
