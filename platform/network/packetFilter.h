// The phone's packet filter.
#pragma once

#include <string>

// Carries out commands in the language of nftables, all at once. Rules that are in force stay unless a command removes
// them. False: a command is wrong or could not be carried out, and no rule has changed. On a PC where the phone has no
// network of its own, this does nothing and answers true.
bool changePacketFilter(const std::string& commands);
