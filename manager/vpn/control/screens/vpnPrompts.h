// Asks the user for his name and his password.
#pragma once

#include <optional>
#include <string>

#include "manager/vpn/settings/vpnSettings.h"

// None when nobody has typed anything for two hours, and when the task is asked to end.
std::optional<std::string> VPNAskUserName(const VpnSettings& settings);
std::optional<std::string> VPNAskPassword(const VpnSettings& settings);  // the one that it knows may be taken again
