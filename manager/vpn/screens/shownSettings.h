// Reads and stores the VPN's settings for its pages. Where an address is not set, the pages show the one that the phone
// has found out by itself. Of several gateways they show one: that of the tunnel, or the first one to be tried.
#pragma once

#include <string>

#include "manager/data/setting.h"

std::string shownVpnSetting(DATA_TAG tag);
bool storeVpnSetting(DATA_TAG tag, const std::string& value);  // false: the value is invalid
