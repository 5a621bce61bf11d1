// The procedures (screens of the craft menu) that only need a confirmation. All but the log-out restart the phone.
#pragma once

#include <memory>

#include "application/uimgr/services/pages/menuScreen.h"

// For the next owner of the phone: deletes the user's data, the certificates and nearly all settings.
std::unique_ptr<MenuScreen> makeClearProcedure();
// Resets the settings with R1 or R12 in settings.inc to their defaults. The user's contacts and login are kept.
std::unique_ptr<MenuScreen> makeResetProcedure();
std::unique_ptr<MenuScreen> makeRestartProcedure();
// Logs the user out if the phone has registered. Users who have logged in with a USB drive are asked to remove it.
std::unique_ptr<MenuScreen> makeLogoutProcedure();
