// The screens for the settings of the VPN. The first one asks the user for the access code.
#pragma once

#include "application/uimgr/services/pages/menuScreen.h"

std::unique_ptr<MenuScreen> makeVpnSettings();
