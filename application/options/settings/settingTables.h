// The screens of the options that are made from tables. Each row lets the user choose the value of a setting, or opens
// another screen.
#pragma once

#include <memory>
#include <vector>

#include "application/uimgr/services/pages/settingsScreen.h"

std::unique_ptr<MenuScreen> makeCallSettings();
std::unique_ptr<MenuScreen> makeApplicationSettings();
std::unique_ptr<MenuScreen> makeScreenSound();
std::unique_ptr<MenuScreen> makeAgcOptions();  // automatic gain control

SettingTable gainControlTable();  // for the craft menu, too. The caller sets SettingTable::store.

std::vector<SettingTable> userSettingTables();  // of the four screens above, for a test of the backup
