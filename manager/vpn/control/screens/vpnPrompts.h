// Prompts the user on the boot screen for the name and the password that the gateway requires.
#pragma once

#include <optional>
#include <string>

#include "manager/vpn/settings/vpnSettings.h"
#include "platform/tasks/deadline.h"

// Both functions return what the user enters, which is never empty. If the phone already knows a text, they offer it,
// and the first character that the user types replaces it. At `acceptKnownAt` they return the known text, even if the
// user has begun to type another one.
//
// Without a known text they block for at most two hours, regardless of `acceptKnownAt`. They return std::nullopt if
// these have expired or the calling task has been told to stop.

// The known name is settings.user.
std::optional<std::string> VPNAskUserName(const VpnSettings& settings, Deadline acceptKnownAt);
// The known password is the stored one, not that in `settings`. A passcode is never known.
std::optional<std::string> VPNAskPassword(const VpnSettings& settings, Deadline acceptKnownAt);
