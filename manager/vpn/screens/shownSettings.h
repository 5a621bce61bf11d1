// Reads and stores the VPN's settings for its pages.
#pragma once

#include <string>

#include "manager/data/setting.h"

// The setting as the pages show it. Of several gateways that is one: that of the tunnel, or the first one to be tried.
// If the VPN is on and nobody has typed the addresses for outside the tunnel, they are those from the DHCP server.
std::string shownVpnSetting(DATA_TAG tag);
// A gateway replaces the whole list of gateways. A password that must not be stored is only kept in the memory. False:
// the value is invalid.
bool storeVpnSetting(DATA_TAG tag, const std::string& value);
