// Asks the user on the boot screen for the name and the password that the gateway wants.
#pragma once

#include <optional>
#include <string>

#include "manager/vpn/settings/vpnSettings.h"
#include "platform/tasks/deadline.h"

// Both wait for the user. They offer the name or password that the phone knows. "Enter" takes it, and the first
// character that the user types replaces it. If the user has not pressed "Enter" by `takeKnownAt`, the known one is
// taken, even if the user has begun to type another. If the phone knows none, as always with
// VpnPassword::passcodeOfDigits, the wait ends after two hours. None: the two hours are over, or the calling task is to
// end.
std::optional<std::string> VPNAskUserName(const VpnSettings& settings, Deadline takeKnownAt);
std::optional<std::string> VPNAskPassword(const VpnSettings& settings, Deadline takeKnownAt);
