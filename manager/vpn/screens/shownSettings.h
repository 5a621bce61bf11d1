// Reads and stores the VPN's settings for the pages on which they are shown.
#pragma once

#include <string>

#include "manager/data/setting.h"

// Returns a setting as the pages show it, but a password in clear text. Only one gateway is returned: that of the
// tunnel, or the first one to be tried. If the VPN is on, unset addresses outside the tunnel are those from DHCP.
std::string shownVpnSetting(DATA_TAG tag);
// Returns false if the value is invalid. A gateway replaces the whole list. Store NVVPNPSWDTYPE before the password:
// unless it is VpnPassword::kept, it deletes the stored password, and a new one is kept only in memory.
bool storeVpnSetting(DATA_TAG tag, const std::string& value);
