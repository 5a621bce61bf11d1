// Asks the user on the boot screen for the name and the password that the gateway wants.
#pragma once

#include <optional>
#include <string>

#include "manager/vpn/settings/vpnSettings.h"
#include "platform/tasks/deadline.h"

// Both wait for the user. They offer the name or password that the phone knows, and "Enter" takes it. The user can edit
// the name; the first digit replaces the password. If nobody answers, the known one is taken at `takeKnownAt`. Without
// one the wait ends after two hours. None: the two hours are over, or the calling task is to end.
std::optional<std::string> VPNAskUserName(const VpnSettings& settings, Deadline takeKnownAt);
std::optional<std::string> VPNAskPassword(const VpnSettings& settings, Deadline takeKnownAt);
