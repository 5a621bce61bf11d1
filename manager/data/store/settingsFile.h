// Reads and writes the settings file. It has a record for each setting that survives a restart and was set. There are
// two copies of the file, so that one can replace the other when it is damaged.
#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "manager/data/dataTag.h"
#include "manager/data/settingValue.h"

struct StoredSetting {
    uint32_t tlvTag;  // SettingSpec::tlvTag, which names the setting in the file
    DataValueType type;
    SettingValue value;
};

// None: there is no file, or neither copy can be read. In the result StoredSetting::type is not set, and an IPv6
// address is a text.
std::optional<std::vector<StoredSetting>> readSettingsFile();

// Replaces both copies. False: it has failed, and the old settings are usually still there.
//
// readSettingsFile() keeps damaged files under other names. With `deleteDamagedCopies`, as after a reset, this function
// deletes them. It also does so when a secret setting becomes empty or unset, but not when it changes.
bool writeSettingsFile(const std::vector<StoredSetting>& settings, bool deleteDamagedCopies = false);

// Logs what was wrong with the file. It is read before the log works, so the boot calls this later.
void logSettingsFileErrors();
