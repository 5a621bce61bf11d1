// The table of all settings, generated from settings.inc, which explains the columns.
#pragma once

#include <optional>
#include <span>
#include <string_view>
#include <vector>

#include "manager/data/hooks/settingHooks.h"

// Bits of SettingSpec::resetMask, for CDataMgr::reset(RESET_VALUES) and reset(RESET_CLEAR).
inline constexpr uint32_t RESET_GROUP_VALUES = 0x1000, RESET_GROUP_CLEAR = 0x0100;

// The optional columns.
struct SettingExtras {
    DATA_TAG defaultFromTag = eDATA_NONE;  // the setting whose value is the default
    DATA_TAG mirrorTag = eDATA_NONE;       // a setting that also gets every new value
    DATA_TAG v6CompanionTag = eDATA_NONE;  // the setting for the IPv6 address of the same server
    // settingHooks.h explains the hooks.
    SettingHook initHook = nullptr;
    SettingHook getHook = nullptr;
    SettingHook setHook = nullptr;
    bool ifPermitted = false;           // an IF line of a script may test it
    bool secret = false;                // never shown or logged
    bool notOnConferenceModel = false;  // not supported by that model
};

struct SettingSpec {
    DATA_TAG tag;
    const char* name;
    uint32_t tlvTag;  // the key in the settings file; 0 if the setting is never stored
    const char* defaultText;
    int32_t min;  // bounds of a number, a text's length, or the number of entries in an array
    int32_t max;
    uint32_t permissionMask;  // who may change the setting: bits of SetOrigin
    uint32_t resetMask;       // which resets restore the default: RESET_GROUP_VALUES, RESET_GROUP_CLEAR
    SettingExtras extras;

    DataValueType type() const { return valueType(tag); }
};

// Returns whether a setting of `type` can be read and changed as `requestedType`: an IPv4 address is also an unsigned
// number.
constexpr bool acceptsType(DataValueType requestedType, DataValueType type) {
    return type == requestedType || (requestedType == ULONG_DATA && type == IPV4ADDR_DATA);
}

std::span<const SettingSpec> allSettings();  // a SettingRow is the index of its setting

// Returns the settings for this phone's model. The conference model has different defaults, bounds, permissions and
// resets for some of them.
std::vector<SettingSpec> settingsForModel();

// These return std::nullopt, eDATA_NONE or an empty text if there is no such setting.
std::optional<SettingRow> settingRow(DATA_TAG tag);
std::optional<SettingRow> settingRowByTlvTag(uint32_t tlvTag);
DATA_TAG getTagByName(std::string_view name);  // the name is case-sensitive
const char* getTagName(DATA_TAG tag);

// Returns false if this phone is the conference model and does not support the setting, which then always has its
// default.
bool isTagAvailableForModel(DATA_TAG tag);

// Returns true for passwords, keys and the data from which they are derived. Do not show or log the value.
bool isSecretSetting(DATA_TAG tag);
