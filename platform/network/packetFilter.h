// The phone's packet filter.
#pragma once

#include <string>

// Executes nftables commands atomically. Existing rules stay unless a command removes them. Returns false if a command
// is invalid or has failed, in which case no rule has changed. On a PC where the phone has no network of its own, this
// does nothing and returns true.
bool changePacketFilter(const std::string& commands);
