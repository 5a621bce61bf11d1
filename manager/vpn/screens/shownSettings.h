// Reads and stores the VPN's settings for its pages.
#pragma once

#include <string>

#include "manager/data/setting.h"

// Returns what the pages show, but a password in clear text. Of several gateways it returns that of the tunnel, or the
// first one to be tried. With the VPN on, missing addresses for outside the tunnel come from DHCP.
std::string shownVpnSetting(DATA_TAG tag);
// A gateway replaces the whole list of gateways. A password that must not be stored is only kept in the memory. False:
// the value is invalid.
bool storeVpnSetting(DATA_TAG tag, const std::string& value);
