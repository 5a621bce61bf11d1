// Reads and stores the VPN's settings for its pages.
#pragma once

#include <string>

#include "manager/data/setting.h"

// Returns a setting as the pages show it, but a password in clear text. Of the gateways it returns the tunnel's, or the
// first to be tried. With the VPN on, DHCP gives the addresses for outside the tunnel that nobody has typed.
std::string shownVpnSetting(DATA_TAG tag);
// A gateway replaces the whole list. Store NVVPNPSWDTYPE before the password: unless it is VpnPassword::kept, it
// deletes the stored password, and a new one stays in the memory only. False: the value is invalid.
bool storeVpnSetting(DATA_TAG tag, const std::string& value);
