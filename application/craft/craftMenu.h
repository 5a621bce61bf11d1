// The screens of the craft menu, in which a technician sets up the phone. One code opens the main menu, which lists the
// procedures. Another code opens only the procedure for the VPN.
#pragma once

#include "application/uimgr/services/pages/menuHost.h"

enum class CraftScreenId { none, mainMenu, vpn };

std::span<const MenuScreenRow> craftScreens();
