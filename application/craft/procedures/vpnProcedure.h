// The settings of the VPN. They can be reached in two ways.
#pragma once

#include "application/uimgr/services/pages/menuScreen.h"

std::unique_ptr<MenuScreen> makeVpnProcedure();  // from the craft menu, whatever VPNPROC allows
std::unique_ptr<MenuScreen> makeVpnMenu();       // by a code of their own; VPNPROC says whether they can be changed
