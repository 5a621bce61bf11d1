// All screens of the options, and for each the screen to which "Back" leads.
#pragma once

#include "application/uimgr/services/pages/menuHost.h"

std::span<const MenuScreenRow> optionScreens();
