// Asks the user on the boot screen for the name and the password that the gateway wants.
#pragma once

#include <optional>
#include <string>

#include "manager/vpn/settings/vpnSettings.h"
#include "platform/tasks/deadline.h"

// Both wait for the user. What the phone knows is offered: the first digit replaces it, and "Enter" takes it. If nobody
// answers, it is taken at `takeKnownAt`. Without anything to offer, the wait ends after two hours. None: the wait has
// ended so, or the calling task is to end.
std::optional<std::string> VPNAskUserName(const VpnSettings& settings, Deadline takeKnownAt);
std::optional<std::string> VPNAskPassword(const VpnSettings& settings, Deadline takeKnownAt);
