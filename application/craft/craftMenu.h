// The screens of the craft menu, in which a technician sets up the phone. One code opens the main menu, which lists the
// procedures; another one only opens the VPN procedure.
#pragma once

#include "application/uimgr/services/pages/menuHost.h"

enum class CraftScreenId { none, mainMenu, vpn };

std::span<const MenuScreenRow> craftScreens();
