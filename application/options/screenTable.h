// The table of all screens of the options, each with the screen that "Back" opens.
#pragma once

#include "application/uimgr/services/pages/menuHost.h"

std::span<const MenuScreenRow> optionScreens();
