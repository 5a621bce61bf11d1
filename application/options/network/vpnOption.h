// The screen for the settings of the VPN. It first asks the user for the code VPNCODE.
#pragma once

#include "application/uimgr/services/pages/menuScreen.h"

std::unique_ptr<MenuScreen> makeVpnSettings();

// Call it when the user leaves the options. After a change of the VPN's settings the phone restarts once it has no
// call.
void restartIfVpnChanged();
