// The procedures that ask once more and then act. All but the log-out end in a restart.
#pragma once

#include <memory>

#include "application/uimgr/services/pages/menuScreen.h"

std::unique_ptr<MenuScreen> makeClearProcedure();  // the phone changes hands
std::unique_ptr<MenuScreen> makeResetProcedure();  // its settings go back to their defaults
std::unique_ptr<MenuScreen> makeRestartProcedure();
std::unique_ptr<MenuScreen> makeLogoutProcedure();
