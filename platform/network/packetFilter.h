// The phone's packet filter.
#pragma once

#include <string>

// Replaces all rules at once. They are written in the language of nftables. False: they are wrong or could not be
// loaded, and the former rules stay in force. On a desk machine where the phone has no network of its own, this does
// nothing and answers true.
bool setPacketFilter(const std::string& rules);
