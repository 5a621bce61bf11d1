// The settings of the VPN, as the craft application shows them. The user's options also have them (vpnOption.h).
#pragma once

#include "application/uimgr/services/pages/menuScreen.h"

std::unique_ptr<MenuScreen> makeVpnProcedure();  // from the craft menu, whatever VPNPROC allows
std::unique_ptr<MenuScreen> makeVpnMenu();       // by a code of their own; VPNPROC says whether they can be changed
