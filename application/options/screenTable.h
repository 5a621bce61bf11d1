// The table of all screens of the options. For each one it says to which screen "Back" leads.
#pragma once

#include "application/uimgr/services/pages/menuHost.h"

std::span<const MenuScreenRow> optionScreens();
