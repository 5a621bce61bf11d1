// Hooks of the VPN settings. A change of the gateway's vendor or profile also changes other settings.
#include <algorithm>
#include <initializer_list>

#include "manager/data/dataMgr.h"
#include "manager/data/gatewayVendors.h"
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

constexpr DATA_TAG PRESET_SETTINGS[] = {eDATA_NVVPNAUTHTYPE, eDATA_NVIKEIDTYPE, eDATA_NVIKEXCHGMODE,
                                        eDATA_NVIKECONFIGMODE, eDATA_NVIKEOVERTCP};

void apply(CDataMgr& store, const VpnPresets& presets) {
    for (size_t i = 0; i < presets.size(); i++)
        if (presets[i] != AS_IS)
            store.setValue_ushort(PRESET_SETTINGS[i], presets[i], SET_BY_APP);
}

}  // namespace

bool vpn_dh_group_valid(uint8_t group) {
    return isOneOf(group, {1, 2, 5, 14, 15});
}

bool vpn_pfs_group_valid(uint8_t group) {
    return group == 0 || vpn_dh_group_valid(group);
}

bool vpn_profile_valid(uint8_t profile) {
    return profile == 0 || std::ranges::count(VPN_PROFILES, profile, &VpnProfile::number) > 0;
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
    const auto* profile = std::ranges::find(VPN_PROFILES, static_cast<int>(numberIn(value)), &VpnProfile::number);
    if (profile != std::end(VPN_PROFILES)) {
        store.setValue_ushort(eDATA_NVVPNSVENDOR, static_cast<uint16_t>(profile->vendor), SET_BY_APP);
        apply(store, profile->presets);
    }
    return true;
}

bool vfnSet_NVVPNSVENDOR(CDataMgr& store, DATA_TAG tag, SettingValue& value) {
    const auto* vendor =
        std::ranges::find(VPN_VENDORS, static_cast<GatewayVendor>(numberIn(value)), &VpnVendor::vendor);
    if (vendor == std::end(VPN_VENDORS))
        return false;
    if (store.storedValue(tag) == value) {
        traceStore(1, "\n data value of vendor already present!\n");
        return true;
    }
    store.storeValue(tag, value);
    const uint16_t profile = store.getValue_ushort(eDATA_NVVPNCFGPROF);
    traceStore(1, "vendor is %u and profile id %d\n", numberIn(value), profile);
    if (profile != 0 && std::ranges::count(vendor->profiles, profile) > 0)
        return true;
    store.setValue_ushort(eDATA_NVVPNCFGPROF, 0, SET_BY_APP);
    apply(store, vendor->presets);
    return true;
}
