// The file of the settings that survive a restart: a record for each setting that was set, named by its storage key.
//
// It has a backup (guardedFile.h).
#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "manager/data/dataTag.h"
#include "manager/data/settingValue.h"

struct StoredSetting {
    uint32_t tlvTag;
    DataValueType type;
    SettingValue value;
};

// None: there is no good file. The types are left out: the storage key tells the form of the value.
std::optional<std::vector<StoredSetting>> readSettingsFile();

// False: the old file is still there. After a reset nothing of the past is to remain, in whatever file.
bool writeSettingsFile(const std::vector<StoredSetting>& settings, bool erasesPast = false);

// For the boot, once there is a log: the settings are read long before.
void logSettingsFileTroubles();
