// The screens of the craft menu, in which a technician sets up the phone. The main menu lists the procedures; each
// procedure shows its screens over it. There is also a code for the VPN alone: it opens `vpn` instead of the main menu.
#pragma once

#include "application/uimgr/services/pages/menuHost.h"

enum class CraftScreenId { none, mainMenu, vpn };

std::span<const MenuScreenRow> craftScreens();
