// Hooks of the settings that are lists of nine numbers. A change adds one or more numbers to the list.
#include <algorithm>

#include "manager/data/dataMgr.h"
#include "manager/data/hooks/settingHooks.h"
#include "manager/data/softKeyCodes.h"
#include "manager/data/store/settingTraces.h"

namespace {

std::vector<uint32_t> numbersIn(const SettingValue& value) {
    if (auto* number = std::get_if<uint32_t>(&value))
        return {*number};
    const SettingArray& entries = std::get<SettingArray>(value);
    std::vector<uint32_t> numbers(entries.begin(), entries.end());
    std::erase(numbers, 0);
    return numbers;
}

// If the list is full, replaces its first entry.
bool add(CDataMgr& store, DATA_TAG tag, uint32_t number) {
    SettingArray entries = std::get<SettingArray>(store.storedValue(tag));
    auto unused = std::ranges::find(entries, 0);
    *(unused == entries.end() ? entries.begin() : unused) = static_cast<int32_t>(number);
    return store.storeValue(tag, entries);
}

bool isFeature(uint32_t number) {
    return mayBeOnSoftKey(static_cast<int>(number)) || number == CODE_REDIAL;
}

bool isIdleFeature(uint32_t number) {
    return isFeature(number) || number == CODE_LIGHT_OFF || number == CODE_LOG_OUT;
}

// Ignores unknown features instead of rejecting them, since a newer call server may support more than this phone.
bool addFeatures(CDataMgr& store, DATA_TAG tag, const SettingValue& value, bool (*isKnown)(uint32_t)) {
    auto lock = store.lockForWriting();
    for (uint32_t number : numbersIn(value)) {
        if (isKnown(number))
            add(store, tag, number);
        else
            traceStore(1, "DM> CDataMgr::setValue(DATA_TAG, short), %s value (%u) is invalid!\n", getTagName(tag),
                       number);
    }
    return true;
}

bool addVlans(CDataMgr& store, DATA_TAG tag, const SettingValue& value) {
    constexpr uint32_t MAX_VLAN = 4094;
    std::vector<uint32_t> vlans = numbersIn(value);
    for (uint32_t vlan : vlans) {
        if (vlan < 1 || vlan > MAX_VLAN) {
            traceStore(1, traces::setValue_short.outOfRange, getTagName(tag), vlan);
            return false;
        }
    }
    auto lock = store.lockForWriting();
    for (uint32_t vlan : vlans) {
        SettingArray entries = std::get<SettingArray>(store.storedValue(tag));
        if (!std::ranges::count(entries, static_cast<int32_t>(vlan)))
            add(store, tag, vlan);
    }
    return !vlans.empty();
}

}  // namespace

bool vfnSet_DIALFEATURES(CDataMgr& store, DATA_TAG tag, SettingValue& value) {
    return addFeatures(store, tag, value, isFeature);
}

bool vfnSet_IDLEFEATURES(CDataMgr& store, DATA_TAG tag, SettingValue& value) {
    return addFeatures(store, tag, value, isIdleFeature);
}

bool vfnSet_RINGBKFEATURES(CDataMgr& store, DATA_TAG tag, SettingValue& value) {
    return addFeatures(store, tag, value, isFeature);
}

bool vfnSet_TALKFEATURES(CDataMgr& store, DATA_TAG tag, SettingValue& value) {
    return addFeatures(store, tag, value, isFeature);
}

bool vfnSet_VLANLIST(CDataMgr& store, DATA_TAG tag, SettingValue& value) {
    return addVlans(store, tag, value);
}

bool vfnSet_NVVLANLIST(CDataMgr& store, DATA_TAG tag, SettingValue& value) {
    return addVlans(store, tag, value);
}

bool vfnSet_NVOLDSID(CDataMgr& store, DATA_TAG tag, SettingValue& value) {
    return std::holds_alternative<SettingArray>(value) && store.storeAsSet(tag, value);
}

bool vfnSet_NVOLDMK(CDataMgr& store, DATA_TAG tag, SettingValue& value) {
    return vfnSet_NVOLDSID(store, tag, value);
}
