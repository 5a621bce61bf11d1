// The screen for the settings of the VPN. It first asks the user for the code VPNCODE.
#pragma once

#include "application/uimgr/services/pages/menuScreen.h"

std::unique_ptr<MenuScreen> makeVpnSettings();

// Call it when the user leaves the options. If settings of the VPN have been changed, the phone restarts as soon as it
// has no call.
void restartForNewVpnSettings();
