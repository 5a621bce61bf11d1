// The screens of the options that are defined by tables (SettingsScreen).
#pragma once

#include <memory>
#include <vector>

#include "application/uimgr/services/pages/settingsScreen.h"

std::unique_ptr<MenuScreen> makeCallSettings();
std::unique_ptr<MenuScreen> makeApplicationSettings();
std::unique_ptr<MenuScreen> makeScreenSound();
std::unique_ptr<MenuScreen> makeAgcOptions();  // automatic gain control

SettingTable gainControlTable();  // also for the craft menu. The caller must set SettingTable::store

std::vector<SettingTable> userSettingTables();  // of the four screens above, for a test of the backup
