// Every screen of the options that this phone has, and the one to which it leads back.
#pragma once

#include "application/uimgr/services/pages/menuHost.h"

std::span<const MenuScreenRow> optionScreens();
