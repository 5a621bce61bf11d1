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

// None: there is no file, or neither copy can be read. StoredSetting::type is not set in the result.
std::optional<std::vector<StoredSetting>> readSettingsFile();

// Damaged files that were moved aside are removed, too, when `erasesPast` is true, as after a reset, and when a secret
// setting has become empty. Returns false when it has failed; the old file is then usually still there.
bool writeSettingsFile(const std::vector<StoredSetting>& settings, bool erasesPast = false);

// Logs what was wrong with the file. It is read before the log works, so the boot calls this later.
void logSettingsFileTroubles();
