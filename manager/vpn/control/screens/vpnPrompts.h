// Prompts the user on the boot screen for the name and the password that the gateway requires.
#pragma once

#include <optional>
#include <string>

#include "manager/vpn/settings/vpnSettings.h"
#include "platform/tasks/deadline.h"

// Both functions return what the user enters, which is never empty. If the phone has a stored text, it is the default:
// the field shows it, and the first character that the user types replaces it. When the deadline `acceptDefaultAt` has
// passed, they return the default, even if the user has begun to type another text.
//
// Without a default they ignore `acceptDefaultAt`, and block for at most two hours. They return std::nullopt if the two
// hours have expired or the calling task has been told to stop.

// The default is settings.user.
std::optional<std::string> VPNAskUserName(const VpnSettings& settings, Deadline acceptDefaultAt);
// The default is the password that GetVPNConfig() returns, not that in `settings`. A passcode has no default.
std::optional<std::string> VPNAskPassword(const VpnSettings& settings, Deadline acceptDefaultAt);
