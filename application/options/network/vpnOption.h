// The screen for the settings of the VPN. It first asks the user for the code VPNCODE.
#pragma once

#include "application/uimgr/services/pages/menuScreen.h"

std::unique_ptr<MenuScreen> makeVpnSettings();
