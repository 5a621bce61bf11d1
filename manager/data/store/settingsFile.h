// Reads and writes the settings file, which has a record for each nonvolatile setting that has been set. There are two
// copies of the file, in case one becomes corrupt.
#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "manager/data/dataTag.h"
#include "manager/data/settingValue.h"

struct StoredSetting {
    uint32_t tlvTag;  // SettingSpec::tlvTag
    DataValueType type;
    SettingValue value;
};

// Returns std::nullopt if there is no file, or if neither copy can be read. In the result, StoredSetting::type is not
// set, and IPv6 addresses are text.
std::optional<std::vector<StoredSetting>> readSettingsFile();

// Replaces both copies. Returns false on failure; the old settings usually still exist then.
//
// readSettingsFile() renames corrupt files and keeps them. This function deletes them if `deleteCorruptCopies` is set,
// as after a reset, or if a secret setting has become empty or unset, but not if it has only changed.
bool writeSettingsFile(const std::vector<StoredSetting>& settings, bool deleteCorruptCopies = false);

// Logs the errors that were found in the file. It is read before logging works, so this is called later during boot.
void logSettingsFileErrors();
