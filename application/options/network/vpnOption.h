// The settings of the VPN. The user must first enter the access code.
#pragma once

#include "application/uimgr/services/pages/menuScreen.h"

std::unique_ptr<MenuScreen> makeVpnSettings();
