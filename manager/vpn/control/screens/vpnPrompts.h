// Asks the user for his name and his password.
#pragma once

#include <optional>
#include <string>

#include "manager/vpn/settings/vpnSettings.h"
#include "platform/tasks/deadline.h"

// What the phone knows is offered, and counts as confirmed after that time though nobody is there. None when nothing is
// known and nobody types for two hours, and when the task is asked to end.
std::optional<std::string> VPNAskUserName(const VpnSettings& settings, Deadline confirmed);
std::optional<std::string> VPNAskPassword(const VpnSettings& settings, Deadline confirmed);
