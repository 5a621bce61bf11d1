// The screens of the craft menu, in which a technician sets up the phone. The main menu lists the procedures; each
// procedure shows its screens over it. With the code for the VPN alone, `vpn` takes the place of the main menu.
#pragma once

#include "application/uimgr/services/pages/menuHost.h"

enum class CraftScreenId { none, mainMenu, vpn };

std::span<const MenuScreenRow> craftScreens();
