// The packet filter of the network that the phone owns.
#pragma once

#include <string>

// Replaces the rules, written in the language of nftables, all at once. False: refused, and the former ones hold. A
// guest on somebody's network filters nothing.
bool setPacketFilter(const std::string& rules);
