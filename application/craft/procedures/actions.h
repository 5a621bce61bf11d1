// The procedures that ask the technician to confirm, and then act at once. All but the log-out end with a restart.
#pragma once

#include <memory>

#include "application/uimgr/services/pages/menuScreen.h"

// For the next owner of the phone: deletes the user's data, the certificates and nearly all settings.
std::unique_ptr<MenuScreen> makeClearProcedure();
// Gives the settings with R1 or R12 in settings.inc their defaults. The user's contacts and login stay.
std::unique_ptr<MenuScreen> makeResetProcedure();
std::unique_ptr<MenuScreen> makeRestartProcedure();
// Logs the user out, if the phone has registered. A user who has logged in with a USB drive is asked to remove it.
std::unique_ptr<MenuScreen> makeLogoutProcedure();
