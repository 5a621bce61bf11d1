// The phone's packet filter.
#pragma once

#include <string>

// Replaces all rules at once. They are written in the language of nftables. False: they are wrong, and the former rules
// stay in force. If the phone does not own its network (host.h), this does nothing.
bool setPacketFilter(const std::string& rules);
