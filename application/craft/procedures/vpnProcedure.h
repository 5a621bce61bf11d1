// The settings of the VPN. They can be reached in two ways.
#pragma once

#include "application/uimgr/services/pages/menuScreen.h"

std::unique_ptr<MenuScreen> makeVpnProcedure();  // as a procedure of the craft menu
std::unique_ptr<MenuScreen> makeVpnMenu();       // by a code of their own, which opens no other procedure
