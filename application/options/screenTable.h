// The table of all screens of the options that this phone has. It also says to which screen "Back" leads.
#pragma once

#include "application/uimgr/services/pages/menuHost.h"

std::span<const MenuScreenRow> optionScreens();
