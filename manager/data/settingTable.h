// The rows of settings.inc as a table, and functions to find a row. settings.inc explains the columns.
#pragma once

#include <optional>
#include <span>
#include <string_view>
#include <vector>

#include "manager/data/hooks/settingHooks.h"

// Bits of SettingSpec::resetMask. CDataMgr::reset(RESET_VALUES) gives the settings with the first bit their default,
// and reset(RESET_CLEAR) those with the second bit.
inline constexpr uint32_t RESET_GROUP_VALUES = 0x1000, RESET_GROUP_CLEAR = 0x0100;

// What only some settings have.
struct SettingExtras {
    DATA_TAG defaultFromTag = eDATA_NONE;  // the setting whose value is this one's default
    DATA_TAG mirrorTag = eDATA_NONE;       // the setting that also gets every new value of this one
    DATA_TAG v6CompanionTag = eDATA_NONE;  // the setting for the IPv6 address of the same server
    // settingHooks.h explains the hooks.
    SettingHook initHook = nullptr;
    SettingHook getHook = nullptr;
    SettingHook setHook = nullptr;
    bool ifPermitted = false;           // an IF line of a script may ask for it
    bool secret = false;                // never shown or logged
    bool notOnConferenceModel = false;  // that model has no use for it
};

struct SettingSpec {
    DATA_TAG tag;
    const char* name;
    uint32_t tlvTag;  // the key in the settings file; 0: the setting is never stored
    const char* defaultText;
    int32_t min;  // bounds of a number or of a text's length; for an array, of the number of its entries
    int32_t max;
    uint32_t permissionMask;  // who may change it: bits of SetOrigin
    uint32_t resetMask;       // which resets give it its default: RESET_GROUP_VALUES, RESET_GROUP_CLEAR
    SettingExtras extras;

    DataValueType type() const { return valueType(tag); }
};

// True when a setting of `type` can be read and changed as `wanted`: an IPv4 address is also an unsigned number.
constexpr bool acceptsType(DataValueType wanted, DataValueType type) {
    return type == wanted || (wanted == ULONG_DATA && type == IPV4ADDR_DATA);
}

std::span<const SettingSpec> allSettings();  // a SettingRow is the index of its setting

// allSettings() as this phone's model has them. The conference model has other defaults, bounds, permissions and resets
// for some settings.
std::vector<SettingSpec> settingsForModel();

// None: there is no such setting.
std::optional<SettingRow> settingRow(DATA_TAG tag);
std::optional<SettingRow> settingRowByTlvTag(uint32_t tlvTag);
DATA_TAG getTagByName(std::string_view name);  // eDATA_NONE: no setting has exactly this name
const char* getTagName(DATA_TAG tag);          // empty: there is no such setting, or it has no name

// False: this phone is the conference model and has no use for the setting, which always has its default.
bool isTagAvailableForModel(DATA_TAG tag);

// True for passwords, keys and what they are made from: the caller must not show or log the value.
bool isSecretSetting(DATA_TAG tag);
