// The VPN's settings as its pages read and store them: where the phone has found out a value by itself, that one shows.
#pragma once

#include <string>

#include "manager/data/setting.h"

std::string shownVpnSetting(DATA_TAG tag);
bool storeVpnSetting(DATA_TAG tag, const std::string& value);  // false: it is refused
