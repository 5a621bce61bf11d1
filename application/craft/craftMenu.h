// The main menu of the craft procedures. Every other screen lies over it.
#pragma once

#include "application/uimgr/services/pages/menuHost.h"

enum class CraftScreenId { none, mainMenu, vpn };

std::span<const MenuScreenRow> craftScreens();
