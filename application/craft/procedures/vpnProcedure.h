// The VPN settings in the craft application. The user's options also have them (vpnOption.h).
#pragma once

#include "application/uimgr/services/pages/menuScreen.h"

std::unique_ptr<MenuScreen> makeVpnProcedure();        // for the craft menu: always allows changes
std::unique_ptr<MenuScreen> makeVpnProcedureByCode();  // for the code VPNCODE: allows changes only if VPNPROC is 2
