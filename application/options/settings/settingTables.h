// The screens that are only a table of settings.
#pragma once

#include <memory>
#include <vector>

#include "application/uimgr/services/pages/settingsScreen.h"

std::unique_ptr<MenuScreen> makeCallSettings();
std::unique_ptr<MenuScreen> makeApplicationSettings();
std::unique_ptr<MenuScreen> makeScreenSound();
std::unique_ptr<MenuScreen> makeAgcOptions();

SettingTable gainControlTable();  // without a way to store it

std::vector<SettingTable> userSettingTables();  // all of the above: the backup must know each of their settings
