// Asks the user on the boot screen for the name and the password that the gateway wants.
#pragma once

#include <optional>
#include <string>

#include "manager/vpn/settings/vpnSettings.h"
#include "platform/tasks/deadline.h"

// Both return what the user enters, which is never empty. They offer the name in `settings`, or the stored password,
// even if `settings` lacks it. The first character that the user types replaces it. At `takeKnownAt` they return the
// offered text, even if the user has begun to type another.
//
// Without a text to offer, as always with VpnPassword::passcodeOfDigits, they wait for two hours at most. None: these
// are over, or the calling task is to end.
std::optional<std::string> VPNAskUserName(const VpnSettings& settings, Deadline takeKnownAt);
std::optional<std::string> VPNAskPassword(const VpnSettings& settings, Deadline takeKnownAt);
