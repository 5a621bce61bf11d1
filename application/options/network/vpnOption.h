// The VPN's settings, behind their access code.
#pragma once

#include "application/uimgr/services/pages/menuScreen.h"

std::unique_ptr<MenuScreen> makeVpnSettings();
