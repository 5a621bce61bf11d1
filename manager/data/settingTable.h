// What settings.inc says about every setting, and the search through it.
#pragma once

#include <optional>
#include <span>
#include <string_view>
#include <vector>

#include "manager/data/hooks/settingHooks.h"

// The resets that put a setting back to its default.
inline constexpr uint32_t RESET_GROUP_VALUES = 0x1000, RESET_GROUP_CLEAR = 0x0100;

struct SettingExtras {
    DATA_TAG defaultFromTag = eDATA_NONE;
    DATA_TAG mirrorTag = eDATA_NONE;
    DATA_TAG v6CompanionTag = eDATA_NONE;
    SettingHook initHook = nullptr;
    SettingHook getHook = nullptr;
    SettingHook setHook = nullptr;
    bool ifPermitted = false;
    bool secret = false;
    bool notOnConferenceModel = false;
};

struct SettingSpec {
    DATA_TAG tag;
    const char* name;
    uint32_t tlvTag;
    const char* defaultText;
    int32_t min;
    int32_t max;
    uint32_t permissionMask;  // the origins that may set it
    uint32_t resetMask;       // its reset groups
    SettingExtras extras;

    DataValueType type() const { return valueType(tag); }
};

// Whether the read or write of a type serves a setting of another one: addresses are also unsigned numbers.
constexpr bool acceptsType(DataValueType wanted, DataValueType type) {
    return type == wanted || (wanted == ULONG_DATA && type == IPV4ADDR_DATA);
}

std::span<const SettingSpec> allSettings();  // a setting's row is its place in here

// The rows as they hold for this phone's model.
std::vector<SettingSpec> settingsForModel();

std::optional<SettingRow> settingRow(DATA_TAG tag);
std::optional<SettingRow> settingRowByTlvTag(uint32_t tlvTag);
DATA_TAG getTagByName(std::string_view name);  // eDATA_NONE when there is none
const char* getTagName(DATA_TAG tag);          // empty when there is none

// False: the conference model, which has no such thing, always answers the setting's default.
bool isTagAvailableForModel(DATA_TAG tag);

// Whether it never leaves the phone in clear text: passwords, keys, and what they are made from.
bool isSecretSetting(DATA_TAG tag);
