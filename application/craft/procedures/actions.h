// The procedures that ask the technician to confirm, and then act at once. All but the log-out end with a restart.
#pragma once

#include <memory>

#include "application/uimgr/services/pages/menuScreen.h"

std::unique_ptr<MenuScreen> makeClearProcedure();  // deletes all data and settings, for the next owner of the phone
std::unique_ptr<MenuScreen> makeResetProcedure();  // sets most settings to their defaults; the user's data stay
std::unique_ptr<MenuScreen> makeRestartProcedure();
std::unique_ptr<MenuScreen> makeLogoutProcedure();
