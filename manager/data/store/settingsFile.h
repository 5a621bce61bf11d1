// The file of the settings that survive a restart: a record for each setting that was set, named by its storage key.
//
// While it is being written the old file is kept beside it, and the next start takes that one if the new one is not
// good.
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

// False: the old file is still there.
bool writeSettingsFile(const std::vector<StoredSetting>& settings);
