// The screen for the VPN settings, which first asks for the code VPNCODE.
#pragma once

#include "application/uimgr/services/pages/menuScreen.h"

std::unique_ptr<MenuScreen> makeVpnSettings();

// Call when the user leaves the options. If the VPN settings have changed, restarts the phone as soon as it has no
// call.
void restartIfVpnChanged();
