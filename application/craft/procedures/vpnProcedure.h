// The VPN's settings, from the craft menu and behind the code that opens nothing else.
#pragma once

#include "application/uimgr/services/pages/menuScreen.h"

std::unique_ptr<MenuScreen> makeVpnProcedure();
std::unique_ptr<MenuScreen> makeVpnMenu();  // in place of the craft menu
