// The settings of the VPN tunnel: gateways differ, so vendor and profile bring other settings with them.
#include <algorithm>
#include <initializer_list>

#include "manager/data/dataMgr.h"
#include "manager/data/hooks/settingHooks.h"
#include "manager/data/protectedNetworks.h"
#include "manager/data/store/settingText.h"
#include "manager/data/store/settingTraces.h"

namespace {

uint32_t numberIn(const SettingValue& value) {
    return std::get<uint32_t>(value);
}

bool isOneOf(uint32_t number, std::initializer_list<uint32_t> accepted) {
    return std::ranges::count(accepted, number) > 0;
}

bool storeOneOf(CDataMgr& store, DATA_TAG tag, const SettingValue& value, std::initializer_list<uint32_t> accepted) {
    return isOneOf(numberIn(value), accepted) && store.storeAsSet(tag, value);
}

struct Preset {
    DATA_TAG tag;
    uint16_t value;
};

void apply(CDataMgr& store, const std::vector<Preset>& presets) {
    for (const Preset& preset : presets)
        store.setValue_ushort(preset.tag, preset.value, SET_BY_APP);
}

struct VpnProfile {
    uint16_t id, vendor, authenticationType, idType, exchangeMode, configMode, overTcp;
};

constexpr VpnProfile PROFILES[] = {
    {2, 3, 6, 11, 2, 1, 1}, {3, 2, 4, 11, 1, 1, 0}, {5, 1, 4, 3, 1, 1, 0},   {6, 4, 3, 3, 1, 2, 0},
    {8, 2, 5, 11, 1, 1, 0}, {9, 1, 5, 9, 1, 1, 0},  {11, 5, 3, 11, 1, 1, 0},
};

struct VpnVendor {
    uint16_t id;
    std::vector<uint16_t> profiles;  // that work with its gateways
    std::vector<Preset> presets;     // without one of them
};

const std::vector<VpnVendor>& vendors() {
    static const std::vector<VpnVendor> all = {
        {1,
         {5, 9},
         {{eDATA_NVVPNCFGPROF, 0},
          {eDATA_NVIKECONFIGMODE, 1},
          {eDATA_NVIKEIDTYPE, 3},
          {eDATA_NVIKEXCHGMODE, 1},
          {eDATA_NVVPNAUTHTYPE, 4}}},
        {2,
         {3, 8},
         {{eDATA_NVVPNCFGPROF, 0}, {eDATA_NVIKECONFIGMODE, 1}, {eDATA_NVIKEIDTYPE, 11}, {eDATA_NVIKEXCHGMODE, 1}}},
        {3,
         {2},
         {{eDATA_NVVPNCFGPROF, 0},
          {eDATA_NVIKECONFIGMODE, 1},
          {eDATA_NVIKEIDTYPE, 11},
          {eDATA_NVIKEOVERTCP, 1},
          {eDATA_NVIKEXCHGMODE, 2},
          {eDATA_NVVPNAUTHTYPE, 6}}},
        {4, {6, 7, 10}, {{eDATA_NVVPNCFGPROF, 0}}},
        {5,
         {11},
         {{eDATA_NVVPNCFGPROF, 0},
          {eDATA_NVIKECONFIGMODE, 1},
          {eDATA_NVIKEIDTYPE, 11},
          {eDATA_NVIKEXCHGMODE, 1},
          {eDATA_NVVPNAUTHTYPE, 3}}},
    };
    return all;
}

}  // namespace

bool vpn_dh_group_valid(uint8_t group) {
    return isOneOf(group, {1, 2, 5, 14, 15});
}

bool vpn_pfs_group_valid(uint8_t group) {
    return group == 0 || vpn_dh_group_valid(group);
}

bool vpn_profile_valid(uint8_t profile) {
    return profile == 0 || std::ranges::count(PROFILES, profile, &VpnProfile::id) > 0;
}

bool vfnSet_NVIKEDHGRP(CDataMgr& store, DATA_TAG tag, SettingValue& value) {
    return vpn_dh_group_valid(numberIn(value)) && store.storeAsSet(tag, value);
}

bool vfnSet_NVPFSDHGRP(CDataMgr& store, DATA_TAG tag, SettingValue& value) {
    return vpn_pfs_group_valid(numberIn(value)) && store.storeAsSet(tag, value);
}

bool vfnSet_NVIKEIDTYPE(CDataMgr& store, DATA_TAG tag, SettingValue& value) {
    return storeOneOf(store, tag, value, {1, 2, 3, 9, 11});
}

bool vfnSet_NVVPNENCAPS(CDataMgr& store, DATA_TAG tag, SettingValue& value) {
    return storeOneOf(store, tag, value, {0, 1, 2, 4});
}

bool vfnSet_NVVPNMode(CDataMgr& store, DATA_TAG tag, SettingValue& value) {
    return storeOneOf(store, tag, value, {0, 1});
}

bool vfnSet_NVIPSECSUBNET(CDataMgr& store, DATA_TAG tag, SettingValue& value) {
    constexpr size_t MAX_TEXT = 255;
    const std::string& text = std::get<std::string>(value);
    return text.size() <= MAX_TEXT && readProtectedNetworks(text) && store.storeValue(tag, value);
}

bool vfnSet_NVVPNCFGPROF(CDataMgr& store, DATA_TAG tag, SettingValue& value) {
    if (!vpn_profile_valid(numberIn(value)))
        return false;
    if (store.storedValue(tag) == value) {
        traceStore(1, "\n data value of profile id already present!\n");
        return true;
    }
    store.storeValue(tag, value);
    traceStore(1, "profile id = %u\n", numberIn(value));
    auto profile = std::ranges::find(PROFILES, numberIn(value), &VpnProfile::id);
    if (profile != std::end(PROFILES)) {
        apply(store, {{eDATA_NVVPNSVENDOR, profile->vendor},
                      {eDATA_NVVPNAUTHTYPE, profile->authenticationType},
                      {eDATA_NVIKEIDTYPE, profile->idType},
                      {eDATA_NVIKEXCHGMODE, profile->exchangeMode},
                      {eDATA_NVIKECONFIGMODE, profile->configMode},
                      {eDATA_NVIKEOVERTCP, profile->overTcp}});
    }
    return true;
}

bool vfnSet_NVVPNSVENDOR(CDataMgr& store, DATA_TAG tag, SettingValue& value) {
    auto vendor = std::ranges::find(vendors(), numberIn(value), &VpnVendor::id);
    if (vendor == vendors().end())
        return false;
    if (store.storedValue(tag) == value) {
        traceStore(1, "\n data value of vendor already present!\n");
        return true;
    }
    store.storeValue(tag, value);
    const uint16_t profile = store.getValue_ushort(eDATA_NVVPNCFGPROF);
    traceStore(1, "vendor is %d and profile id %d\n", vendor->id, profile);
    if (!std::ranges::count(vendor->profiles, profile))
        apply(store, vendor->presets);
    return true;
}
